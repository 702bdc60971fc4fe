# Cars and pets are kept by collection and name, and asked for by number: templates/Figures/Cars/Farmyard/001_Pip.yaml
# is also "Figures/Car001".

content_files(figures templates/Figures/*.yaml)
foreach(figure IN LISTS figures)
    if(figure MATCHES "^templates/(Figures/(Car|Pet)s/.*/([0-9]+)_.*)\\.yaml$")
        set(alias ${package}/templates/Figures/${CMAKE_MATCH_2}${CMAKE_MATCH_3}.yaml)
        if(alias IN_LIST aliases)
            message(FATAL_ERROR "content/${figure}: another figure has this number")
        endif()
        list(APPEND aliases ${alias})
        file(CONFIGURE OUTPUT ${alias} CONTENT "base: ${CMAKE_MATCH_1}\n")
        set_property(GLOBAL APPEND PROPERTY packaged_files ${alias})
    endif()
endforeach()
