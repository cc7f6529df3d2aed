namespace VkoUI;

public sealed class XIUIMultiWaitingRoomPlayerCellList
    : XIUIDataListBase<XIUIMultiWaitingRoomPlayerCell, XIUIMultiWaitingRoomPlayerCell.Entity>;
