# The countries' flags are sprites, taken out of the emoji font.

set(emoji_font /usr/share/fonts/truetype/noto/NotoColorEmoji.ttf)
set(make_flags ${PROJECT_SOURCE_DIR}/tools/make_flags.py)
if(EXISTS ${emoji_font})
    package_batch(flags "pictures/Sprites/[a-z][a-z]\\.png"
        COMMAND ${SYSTEM_PYTHON} ${make_flags} ${emoji_font} ${package}/pictures/Sprites
        DEPENDS ${make_flags} ${emoji_font})
else()
    message(WARNING "The emoji font is not installed (see packages.txt): no flag will show.")
endif()
