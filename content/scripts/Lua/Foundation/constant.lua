-- Short names of the method libraries.
Core, Async, Tutorial = LuaMethods.LuaCoreMethod, LuaMethods.LuaAsync, LuaMethods.LuaTutorial
Novel, Character, Background = LuaMethods.LuaNovel, LuaMethods.LuaCharacter, LuaMethods.LuaBackground
Audio, Effect, Progress = LuaMethods.LuaAudio, LuaMethods.LuaEffect, LuaMethods.LuaProgress
Scene, Timeline, Camera = LuaMethods.LuaScene, LuaMethods.LuaTimeline, LuaMethods.LuaCamera

-- Kinds of lines in the backlog.
TALK, OPTIONS = 0, 1

TALK_WINDOW_MODE = 1

-- The chapters that end the episodes of the first season.
GLOAMWOOD, OLD_DROWSE, YEARS_END = 210010001105, 210010001205, 210010001305
