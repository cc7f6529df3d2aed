-- #COROUTINE_SCRIPT
-- Head, body and arms: each empty place for which there is a piece.
local view = "UIEquipmentChangeView/"
local hasTriedOn = false
arrive("UIEquipmentChangeView")
for _, place in ipairs({ "Head", "Body", "Arm" }) do
  local slot = view .. "equippedItems/" .. place:lower()
  if shown(slot .. "/blank") then
    tap(slot, place)
    pause(0.3)
    if shown(view .. "equipments/cell0") then
      tap(view .. "equipments/cell0", "PickEquipment")
      hasTriedOn = true
    end
  end
end
if hasTriedOn then tap(view .. "equipButton", "Wear") end
go(view .. "refineButton", "RefineButton")
