/*
 * Names the numbers of the game's states and choices. Where members have no number, they count up
 * from 0 in their order, so a new one belongs at the end.
 */
namespace Tarnel.ApiSchema.Struct.Enum;

/// <summary>How often the screen opens the notice by itself.</summary>
public enum ForceDisplayTimesType { Invalid, Once, EveryTime }

/// <summary>The screen that opens a notice by itself.</summary>
public enum ForceDisplayType { Invalid, Home, LotteryTop, ShopTop }

/// <summary>
/// Has no member for 0, so a field that was never set holds no valid language.
/// </summary>
public enum Language { Ja = 1, En = 2, Tc = 3, Kr = 4, De = 5, Fr = 6, Es = 7 }
public enum MasterType { MasterLoginAnnouncement = 1, MasterHomePack = 2, MasterHomeGlobalMenuBanner = 3 }
public enum MissionStatus { None = 0, Progress = 1, Clear = 2, Received = 3 }
public enum RoomnetAuthResultCode { None = 0, Ok = 1, Ng = 2, Invalid = 3 }
public enum QuestMultiRoomStatus { None = 0, Open = 1, Play = 2, Close = 3 }
public enum Region { Jp = 1, Ap = 2, Us = 3, Eu = 4 }
public enum StaminaRecoveryType { None = 0, Gem = 1, Item = 2 }
/// <summary>
/// Here 0 is a real member: an unset value reads as Develop.
/// </summary>
public enum SystemLockReleaseStatusType { Develop = 0, Production = 1 }
public enum SystemLockType { None = 0, Api = 1, Lottery = 2 }
public enum UserExtendsType { None = 0, Character = 1, MemoryGem = 2, Equipment = 3 }
