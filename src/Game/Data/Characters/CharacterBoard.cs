/*
 * Adds growth board questions to ModelCharacter by joining the shared board with the character's
 * own unlocked ids. Column and Locked fetch the panels of a status, CanUnlock weighs one of them
 * against level and items, and the rate, the count and the bulk list build on these. TotalOf adds
 * up rewards for the current ids or for those from before an unlock. Nothing here spends items or
 * changes the character, and a missing board gives empty columns.
 */
namespace Tarnel.Models;

/// <summary>The growth board of a character: a column of panels for each status.</summary>
public static class CharacterBoard
{
    extension(ModelCharacter character)
    {
        public bool IsAumraBoardPanelUnlocked(long panelId) => character.Unlocked.Contains(panelId);

        // A missing board also passes the pattern, so the length check keeps a character with
        // nothing unlocked from counting as complete.
        public bool IsAllAumraBoardPanelUnlocked() =>
            character.Unlocked.Length > 0 && character.Board?.FindLockAumraBoardPanels(character.Unlocked) is null or [];

        // True for a column without panels too, since nothing in it is locked.
        public bool IsAumraBoardAllUnlockedByStatusType(StatusType statusType) => character.Locked(statusType) is [];

        // Five panels with two of them locked give "3/5"; a column without panels gives "0/0".
        public string GetAumraBoardUnlockRate(StatusType statusType)
        {
            var all = character.Column(statusType).Length;
            return $"{all - character.Locked(statusType).Length}/{all}";
        }

        // An unknown panel or a missing board needs nothing, so an empty result doesn't mean that
        // the panel can be unlocked.
        public IReadOnlyDictionary<long, int> FindRequiredAumraBoardItemList(long panelId) =>
            character.Board?.FindRequiredItemList(panelId, character.Attribute) ?? new Dictionary<long, int>();

        // Comparing with null gives false, so an unknown panel or a missing board fails here.
        // CanUnlockAumraBoardPanelById depends on that, since its item check passes when the list
        // of needs is empty.
        public bool IsAumraBoardPanelUnlockedEnoughRequiredLevel(long panelId) =>
            character.CurrentLevel >= character.Board?.FindPanel(panelId)?.RequiredLevel;

        /// <summary>Whether level and items suffice, be it unlocked already or not.</summary>
        public bool CanUnlockAumraBoardPanelById(long panelId, IEnumerable<UserItem> userItems) =>
            character.IsAumraBoardPanelUnlockedEnoughRequiredLevel(panelId)
            && character.FindRequiredAumraBoardItemList(panelId)
                .All(need => userItems.FirstOrDefault(item => item.MasterId == need.Key)?.Quantity >= need.Value);

        // Looks only at the first locked panel in the board's order; false when none is left.
        public bool CanUnlockAumraBoardPanelByStatusType(StatusType statusType, IEnumerable<UserItem> userItems) =>
            character.Locked(statusType) is [var next, ..] && character.CanUnlock(next, userItems);

        /// <summary>Each panel is weighed alone against all the items.</summary>
        public int GetCanUnlockAumraBoardPanelCount(IEnumerable<UserItem> userItems) =>
            Statuses.Types.SelectMany(character.Locked).Count(panel => character.CanUnlock(panel, userItems));

        /// <summary>
        /// Each column as far as its panels could be unlocked one by one, in the order of their places. Together they may
        /// cost more than there is.
        /// </summary>
        public IReadOnlyList<long> FindBulkRefinePanelIdList(IEnumerable<UserItem> userItems) =>
        [
            .. Statuses.Types
                .SelectMany(type => character.Locked(type)
                    .OrderBy(panel => panel.SortOrder)
                    .TakeWhile(panel => character.CanUnlock(panel, userItems))
                    .Index())
                .OrderBy(link => link.Item.SortOrder)
                .ThenBy(link => link.Index)
                .Select(link => link.Item.MasterAumraBoardPanelId),
        ];

        public int GetUnlockAumraBoardTotalRewardValue(AumraBoardRewardType type) => character.TotalOf(character.Unlocked, type);

        public int GetBeforeUnlockAumraBoardTotalRewardValue(AumraBoardRewardType type) =>
            character.TotalOf(character.BeforeAumraBoardPanelIds, type);

        // The cast goes by number, so both enums must keep matching values from Hp to Luck. Types
        // outside that range give 0.
        public int GetAumraBoardStatusParam(StatusType statusType, bool isCurrentStatus) =>
            statusType is >= StatusType.Hp and <= StatusType.Luck
                ? character.TotalOf(isCurrentStatus ? character.Unlocked : character.BeforeAumraBoardPanelIds, (AumraBoardRewardType)statusType)
                : 0;

        /// <summary>Of a column's panels up to a level, unlocked or not. The value of a skill's panel is an id.</summary>
        public int GetAumraBoardTotalRewardValueUnderLevel(int lv, StatusType statusType) => (int)character.Column(statusType)
            .Where(panel => panel.RequiredLevel <= lv && panel.RewardType != AumraBoardRewardType.PassiveSkill)
            .Sum(panel => panel.RewardValue);

        // RewardValue is a long, hence the cast. Two panels of one type worth 50 and 30, with only
        // the first among the ids, give 50.
        private int TotalOf(long[] panelIds, AumraBoardRewardType type) => (int)character.ModelAumraBoardPanels
            .Where(panel => panel.RewardType == type && panelIds.Contains(panel.MasterAumraBoardPanelId))
            .Sum(panel => panel.RewardValue);

        private ModelAumraBoardPanel[] Column(StatusType type) => character.Board?.FindAumraBoardPanelsByStatusType(type) ?? [];

        // Keeps the board's order; the bulk list sorts by SortOrder itself before it cuts a column
        // at the first panel that can't be unlocked.
        private ModelAumraBoardPanel[] Locked(StatusType type) =>
            character.Board?.FindLockAumraBoardPanelsByStatusType(type, character.Unlocked) ?? [];

        // Goes back through the id, so the panel is looked up in the board again and both level
        // and items are checked.
        private bool CanUnlock(ModelAumraBoardPanel panel, IEnumerable<UserItem> items) =>
            character.CanUnlockAumraBoardPanelById(panel.MasterAumraBoardPanelId, items);
    }
}
