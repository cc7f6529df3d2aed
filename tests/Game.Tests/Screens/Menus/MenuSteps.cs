using static VkoUI.GlobalMenuSubFuncCellSetting;

namespace Tarnel.Tests;

static class MenuSteps
{
    extension(TestGame game)
    {
        public UIGlobalMenuModal Menu => game.World.Scenes.All<UIGlobalMenuModal>().Single();

        public void OpenMenu() => game.Drive("click UIFrontView/menuButton", "wait UIGlobalMenuModal");

        /// <summary>The path of an entry of the open menu.</summary>
        public string Tile(ButtonLabelType entry) =>
            $"subFuncCells/cell{Array.FindIndex(game.Menu.entity.subFuncCells!, tile => tile.labelType == entry)}";

        public void Choose(ButtonLabelType entry) => game.Drive($"click {game.Tile(entry)}");

        /// <summary>The key is deaf for a moment after each press.</summary>
        public void Escape(string view) => game.Drive($"wait {view}", "pause 0.5", "key Escape", $"gone {view}");
    }
}
