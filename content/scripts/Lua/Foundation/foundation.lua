-- The words in which scenes, fields and villagers are written. The README of the content folder tells how to use them.

function await(routine) coroutine.yield(routine) end
function wait(seconds) await(Core.CustomWait(seconds)) end
function WaitForTap() await(Core.WaitForScreenTap()) end

local function label(key, kind) return proxy.provider.LuaDictionary:GetLabel(key, LabelType[kind]) end

local function requestFigure(who)
  proxy.provider:RegisterRequestCharacter(who, label(proxy.provider.LuaDictionary:GetLabel(who), "CharacterAdvPath"))
end

-- A field: the village with people and cameras in it.

Field = {}

-- Scenes of the story name their map; all other fields have the village as the story has left it.
function Field.Preload(scene, map)
  Field.scene = scene
  proxy.provider:RegisterRequestScene(scene)
  proxy.provider:RegisterRequestMap("Square", map and label(map, "MapLabel") or Progress.GetSquare())
end

function Field.Setup()
  Novel.SetupMap(proxy, "Square")
  Novel.ShowMap(proxy, "Square")
end

-- The keeper of a corner greets the player, and then passes the time.
function Field.Keep(who, greeting, pastimes)
  wait(0.4)
  Character.SetCharacterExpression(proxy, who, "Happy", greeting)
  wait(1.8)
  while true do
    Character.SetCharacterExpression(proxy, who, "Smile", "")
    wait(5 + math.random() * 5)
    Character.SetCharacterExpression(proxy, who, "Neutral", pastimes[math.random(#pastimes)])
    wait(2)
  end
end

-- A scene of the story.

Story = {}

local needs = { cast = {}, places = {}, vfx = {} }
local isLogging, isCovered, group, standing, caption = false, true, 0, {}, 0
local SPOTS = { { 0 }, { -380, 380 }, { -600, 0, 600 } }

function Story.Preload(wanted)
  local provider = proxy.provider
  for kind, value in pairs(wanted) do needs[kind] = value end
  provider:RegisterRequestLuaAdvUI(needs.mode or 0)
  provider:RegisterRequestMasterLocalizationText()
  provider:SetupLocalization()
  for _, who in ipairs(needs.cast) do requestFigure(who) end
  for _, place in ipairs(needs.places) do provider:RegisterRequestSprite(place, label(place, "ImageLabel")) end
  for _, vfx in ipairs(needs.vfx) do provider:RegisterRequestEffect(label(vfx, "VFXAssetPath")) end
  if not needs.mode and not needs.field then provider:RegisterRequestEffect(label("Emote", "EffectAssetPath")) end
  if needs.field then Field.Preload(needs.field, needs.map or "Square") end
end

function Story.Setup()
  Novel.SetupAdvCanvasesUI(parent, proxy, "", needs.mode or 0)
  for _, who in ipairs(needs.cast) do Character.SetupCharacterAvatar(proxy, who, who, "") end
  for _, vfx in ipairs(needs.vfx) do Effect.PreloadVfx(proxy, vfx) end
  if not needs.mode and not needs.field then Effect.SetupEffect(proxy, "Emote", label("Emote", "EffectAssetPath")) end
  if needs.field then Field.Setup() else Novel.SetupAdvEnv(proxy) end
end

-- The scene runs twice. The first time nothing is shown: it only writes the log that the player can read before
-- skipping, and takes the first answer of each choice.
function Story.Play(scene)
  isLogging = true
  scene()
  isLogging = false
  if needs.field then Scene.SetupCutscene(proxy, needs.field) end
  await(Novel.FadeInToBlack(proxy, 0))
  scene()
  Audio.FadeOutBGM(0.8, 1, 0)
  await(Async.WaitAsyncAll(parent, { Novel.HideUIAdv(proxy), Novel.FadeInToBlack(proxy, 0.8) }))
end

local function shown(command)
  return function(...)
    if not isLogging then return command(...) end
  end
end

local function uncover()
  if isCovered then await(Novel.FadeOutToBlack(proxy, 0.6)) end
  isCovered = false
end

-- A new place is seen for a moment before anybody speaks.
linger = shown(function(seconds)
  uncover()
  wait(seconds or 1.2)
end)

local function dropCaption()
  caption = caption - 1
  if caption == 0 then await(Novel.VisibleFieldName(proxy, "", false, false)) end
end

-- Up to three portraits, from left to right. Who stays in the picture steps to their new place. With "false" a place is
-- left free, for what the picture shows there.
stand = shown(function(...)
  local cast, before, back, on = { ... }, standing, {}, {}
  group, standing = group + 1, {}
  for index, who in ipairs(cast) do
    if who then
      local x = SPOTS[#cast][index]
      standing[who] = x
      Character.SetCharacterAvatar(proxy, who, group, LuaAvatarPosition.Center, "At" .. x)
      if before[who] and before[who] ~= x then
        table.insert(back, Character.MoveCharacterPos(proxy, who, 0, before[who], 0, 0, false))
        table.insert(on, Character.MoveCharacterPos(proxy, who, 0.25, x, 0, 0, true))
      end
    end
  end
  await(Async.WaitAsyncAll(parent, back))
  await(Async.WaitAsyncAll(parent, on))
  Character.ShowCharacterGroup(proxy, group, 0.25)
end)

-- What the picture shows lies low in it: texts over the whole screen stand above that while nobody else is there.
local isSubjectLow = false
function textAbove() isSubjectLow = true end

-- Changes the picture behind the portraits, through black. The title is the label of a text.
place = shown(function(picture, title)
  if not isCovered then
    await(Async.WaitAsyncAll(parent, { Novel.HideUIAdv(proxy), Novel.FadeInToBlack(proxy, 0.5) }))
  end
  isCovered, standing, isSubjectLow = true, {}, false
  Character.HideCharacterGroup(proxy, 0)
  if picture then Background.ShowSceneImage(proxy, picture, 0) end
  if title then
    caption = 3
    await(Novel.VisibleFieldName(proxy, title, true, false))
  elseif caption > 0 then
    caption = 1
    dropCaption()
  end
end)

-- Who was surprised by the last line: an open mouth closes when somebody else speaks.
local struck

-- Everybody speaks through an instrument. A phrase of it begins a line where somebody is heard first or where their mood
-- turns, but never two lines in a row.
local CALM = 1
local PHRASES = { Angry = 23, Troubled = 34, Sad = 34, Happy = 45, Surprised = 56 }
local moods, wasHeard = {}, false

local function speak(who, face)
  local mood = PHRASES[face] or CALM
  local turns = moods[who] ~= mood and (mood ~= CALM or not moods[who])
  local isFree = not wasHeard
  wasHeard = turns and isFree
  if wasHeard then Audio.PlayVC(proxy, 0, who, mood) end
  -- Who had to wait is heard with the next line that fits.
  if isFree or not turns then moods[who] = mood end
end

function say(who, text, face, motion)
  if isLogging then return Novel.AddNovelLog(proxy, TALK, who, who, text) end
  uncover()
  if struck and struck ~= who then Character.SetCharacterExpression(proxy, struck, "Neutral", "") end
  struck = face == "Surprised" and who or nil
  Character.SetCharacterExpression(proxy, who, face or "Neutral", motion or "")
  speak(who, face)
  local talk = (needs.field or needs.mode) and Novel.TalkCharacter or Novel.TalkMessage
  await(talk(parent, proxy, who, who, text, true))
  dropCaption()
end

-- Texts over the whole screen, one after the other.
function narrate(...)
  if not isLogging then
    await(Novel.HideUIAdv(proxy))
    uncover()
  end
  for _, text in ipairs({ ... }) do
    if isLogging then Novel.AddNovelLog(proxy, OPTIONS, "", "", text)
    else await(Novel.ShowTextScreen(proxy, text, 0, true, isSubjectLow and not next(standing))) end
  end
  if not isLogging then await(Novel.HideTextScreen(proxy)) end
end

-- True for the first answer.
function choose(first, second)
  if isLogging then
    Novel.AddNovelLog(proxy, OPTIONS, "", "", first)
    return true
  end
  await(Novel.TalkSelectionShow(proxy, first, second, true))
  return Novel.CurrentChoice == "A"
end

-- A sign by somebody's head: "Surprise", "Question", "Silence" or "Song".
emote = shown(function(who, sign) Effect.PlayEmoticon(proxy, who, sign) end)

look = shown(function(who, face, motion)
  if struck == who then struck = nil end
  Character.SetCharacterExpression(proxy, who, face, motion or "")
end)
aside = shown(function(who, isOn) Novel.VisiblePanning(parent, proxy, who, isOn) end)
blush = shown(function(who, isOn) await(Novel.VisibleCheek(parent, proxy, who, isOn, 0.2)) end)
sweat = shown(function(who, isOn) await(Novel.VisibleSweat(parent, proxy, who, isOn, 0.2)) end)
sound = shown(function(cue) Audio.PlaySE(cue) end)
music = shown(function(cue) Audio.FadeInBGM(cue, 1, 0.3, 1) end)
hush = shown(function() Audio.FadeOutBGM(1, 1, 0) end)
shake = shown(function(strength) await(Novel.Shake(proxy, strength, 22, 0.45)) end)
darken = shown(function(amount) await(Novel.ShowMapFilter(proxy, 0.6, 0, 0, 0, amount)) end)
lighten = shown(function() await(Novel.HideMapFilter(proxy, 1, 0, 0, 0, 0)) end)
remember = shown(function(isOn) await(Novel.VisibleMonologueSepia(proxy, "", isOn, 0.6)) end)
particles = shown(function(vfx) Effect.PlayVfx(proxy, vfx, true) end)

-- In a field: moves what it is seen through, by metres to the right and up; shows so much above and below the middle of
-- where people stand; and keeps only that middle sharp, or all again. Nothing waits for them.
pan = shown(function(x, y, seconds) start(Camera.MoveCamera(proxy, x, y, seconds)) end)
zoom = shown(function(size, seconds) await(Camera.ZoomCamera(proxy, size, seconds, false)) end)
focus = shown(function() Background.StageDoF() end)

-- In a field: plays a timeline, or lets it go on, up to one of its marks.
timeline = shown(function(name) Timeline.PlayTimeline(proxy, name) end)

upTo = shown(function(mark)
  await(Novel.HideUIAdv(proxy))
  Timeline.ResumeTimeline(proxy)
  await(Async.WaitAsyncAll(parent, {
    Timeline.WaitMarker(proxy, "", mark, true), isCovered and Novel.FadeOutToBlack(proxy, 1) or nil }))
  isCovered = false
end)

-- Somebody in the square.

Village = {}

function Village.Preload(who) Story.Preload({ cast = { who }, mode = TALK_WINDOW_MODE }) end

-- Each talk is a function, open "after" one chapter has been cleared and "before" another is. Taps go through the open
-- ones in turn. Window and portrait are made at the first of them: most villagers are never spoken to.
function Village.Live(talks)
  local script, open, isSetUp = parent.scriptName, {}, false
  for number, talk in ipairs(talks) do
    if (not talk.after or Progress.IsCleared(talk.after)) and not (talk.before and Progress.IsCleared(talk.before)) then
      local key = talk.key or string.format("Generic_%03d", number)
      open[key] = talk[1]
      Novel.RegisterNpcTalkPriority(proxy, script, key, number)
    end
  end
  isCovered = false
  while true do
    await(Novel.WaitNpcEvent(proxy, script))
    if not isSetUp then Story.Setup() end
    isSetUp, moods, wasHeard = true, {}, false
    parent:VisibleRayCaster(true)
    open[Novel.GetNpcEvent(proxy, script)]()
    Character.SetCharacterExpression(proxy, needs.cast[1], "Neutral", "")
    await(Novel.HideUIAdv(proxy))
    Novel.ClearNpcEvent(proxy, script)
    Novel.EndNpcEvent(proxy)
  end
end
