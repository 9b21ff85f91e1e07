find_package(PkgConfig REQUIRED)
foreach(library sdl2 egl glesv2 freetype2 harfbuzz icu-uc icu-i18n libpng libjpeg libavformat libavcodec libavutil
                libswscale libswresample libcurl libssl libcrypto zlib pugixml libmicrohttpd lua5.4 box2d fluidsynth libebur128)
  pkg_check_modules(${library} REQUIRED IMPORTED_TARGET ${library})
endforeach()
