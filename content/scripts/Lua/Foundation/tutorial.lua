-- The words of the scripts in Tutorial/. A path names a view and objects below it; a text is a message "Tutorial.…".

Tutorial = LuaMethods.LuaTutorial

local function guide(kind, path, text, key)
  coroutine.yield(Tutorial.Guide(proxy, kind, path or "", "Tutorial." .. text, key or ""))
end

-- A message, which may frame something.
function tell(text, path) guide("Read", path, text) end

-- The same for last words: a click on what they frame presses that at once.
function offer(text, path) guide("Offer", path, text) end

-- Only this control can be clicked. With go, the click must also lead away from it.
function tap(path, text) guide("Tap", path, text) end
function go(path, text) guide("Leave", path, text) end

-- Stands, and is in nobody's way, until the event comes.
function hint(text, event, path) guide("Hint", path, text, event) end

function shown(path) return Tutorial.IsShown(proxy, path) end
function lock(key) Tutorial.PublishEvent(proxy, key) end
function order(event) Tutorial.PublishEvent(proxy, event .. "_event") end
function finish(step) Tutorial.FinishTutorial(proxy, MasterTutorialIds[step]) end
function pause(seconds) coroutine.yield(LuaMethods.LuaCoreMethod.CustomWait(seconds)) end

-- Leaves the player alone until one of the paths is to be seen.
function arrive(first, second)
  Tutorial.HideTutorialUI(proxy)
  while not shown(first) and not (second and shown(second)) do pause(0.1) end
end

-- From the list of episodes, or from home itself.
function goHome(text)
  arrive("UIHomeView", "UIQuestEpisodeView")
  -- The list drops a click while it still has news to tell.
  while not shown("UIHomeView") do
    go("UIFrontView/backButton", text)
    arrive("UIHomeView", "UIQuestEpisodeView")
  end
end

-- A message over a battle that stands still, which may turn to a marked place meanwhile.
function interrupt(text, look)
  order("begin_time_stop")
  if look then
    order(look)
    pause(1)
  end
  tell(text)
  Tutorial.HideTutorialUI(proxy)
  order("end_time_stop")
end
