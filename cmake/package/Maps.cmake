# What map texts are read with.

package_copy(maps/TemplateKeys.txt ${content}/maps/TemplateKeys.txt)
