-- #COROUTINE_SCRIPT
-- Head, body and arms: each empty place for which there is a piece.
local view = "UIEquipmentChangeView/"
local hasTriedOn, open, dressed = false, "Head", nil
arrive("UIEquipmentChangeView")
for _, place in ipairs({ "Head", "Body", "Arm" }) do
  local slot = view .. "equippedItems/" .. place:lower()
  if not shown(slot .. "/blank") then
    dressed = dressed or place
  else
    tap(slot, place)
    open = place
    pause(0.3)
    if shown(view .. "equipments/cell0") then
      tap(view .. "equipments/cell0", "PickEquipment")
      hasTriedOn, dressed = true, place
    end
  end
end
if hasTriedOn then tap(view .. "equipButton", "Wear") end
-- The forge takes the piece that is looked at; who has none learns of it another day.
if dressed then
  if dressed ~= open then tap(view .. "equippedItems/" .. dressed:lower(), dressed) end
  go(view .. "refineButton", "RefineButton")
end
