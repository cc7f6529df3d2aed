namespace Tarnel.Fadv;

/// <summary>A villager with a script of their own, which is told at each tap which of its talks to play.</summary>
public sealed class FadvNpcHolder : FadvPerson
{
    public enum NpcType { FIXED_CHARACTER, RANDOM_CHARACTER }

    private const string LinkTalk = "Link_", EventTalk = "Open_ScenarioEvent", NewcomerTalk = "OneDayFromRegister";

    private FadvNpcData? _guest;
    private LuaScript? _script;
    private List<KeyValuePair<string, int>> _talks = [];
    private int _currentPriority;
    private float _restFacing;
    private bool? _hasNews;

    [Field] private NpcType _npcType = NpcType.FIXED_CHARACTER;

    public NpcType NPCType => _npcType;

    /// <summary>For a guest, unless their character names one.</summary>
    [Field] public string luaScriptName { get; set; } = "";

    /// <summary>Whose link level opens their talks.</summary>
    [Field] public long IdentityId { get; set; }

    public bool IsReady => Actor is not null;

    /// <summary>Whether their bond has opened a talk that the player hasn't heard yet.</summary>
    public bool HasNews => (_hasNews ??= FindNews()) == true;

    /// <summary>Takes the part of a guest; false without one.</summary>
    public bool Become(FadvNpcData? guest)
    {
        if ((_guest = guest) is null) return false;
        IdentityId = guest!.MasterIdentityId;
        if (guest.HomeConversationPath.Length > 0) luaScriptName = guest.HomeConversationPath;
        return true;
    }

    public void OnStartScript() => StartScriptAsync().Forget($"The script of {Object.Name}");

    /// <summary>Each tap goes one priority up, and round again; among equal talks chance decides.</summary>
    /// <param name="callback">Called when the talk is over, at once where there is none.</param>
    public void NpcTalk(Action callback)
    {
        var scripts = LuaScriptManager.Instance;
        _restFacing = Facing;
        _script ??= scripts.FindScript(luaScriptName);
        if (!IsReady || _script is not { IsRunning: true, Fault: null } || scripts.IsNpcEventPlaying
            || ChooseTalk() is not { } talk)
        {
            callback();
            return;
        }
        if (FadvHolder.Instance?.GetPlayableCharacterHolder() is { } player)
        {
            Face(player.Transform.Position - Transform.Position);
            player.Face(Transform.Position - player.Transform.Position);
        }
        if (IsBondTalk(talk)) GameServices.Get<ReadStateService>().SetHeard(AddressOf(talk));
        _hasNews = null;
        _script.VisibleRayCaster(true);
        scripts.SetNpcEvent(AddressOf(talk), callback);
    }

    public void OnCallbackNpcTalk()
    {
        Facing = _restFacing;
        _script?.VisibleRayCaster(false);
        GameServices.Get<HomeDomainService>().RequestNpcTalkUpdateAsync().Forget("Telling of a talk");
    }

    public void Final()
    {
        if (_script.Exists()) LuaScriptManager.Instance.EndScript(_script.scriptPath);
        _script = null;
    }

    protected override string FindAssetPath() => _guest?.AssetPath ?? base.FindAssetPath();

    private async Task StartScriptAsync()
    {
        var scripts = LuaScriptManager.Instance;
        if (luaScriptName.Length == 0 || scripts.IsLoadScript(luaScriptName)) return;
        try
        {
            await scripts.PrepareScriptAsync(luaScriptName);
            scripts.StartPreparedScript(luaScriptName, null, false);
            _script = scripts.FindScript(luaScriptName);
        }
        catch (LuaScriptException fault)
        {
            Log.Error(fault.Message);
        }
    }

    private string? ChooseTalk()
    {
        if (_talks.Count == 0) _talks = FindOpenTalks();
        if (_talks.Count == 0)
        {
            Log.Error($"選択できるトークデータがない ({luaScriptName})");
            return null;
        }
        var later = _talks.FindAll(talk => talk.Value > _currentPriority);
        _currentPriority = (later.Count > 0 ? later : _talks).Min(talk => talk.Value);
        var due = _talks.FindAll(talk => talk.Value == _currentPriority);
        return due[World.Current.Chance.Next(due.Count)].Key;
    }

    private static bool IsBondTalk(string talk) => talk.StartsWith(LinkTalk, StringComparison.Ordinal);

    private string AddressOf(string talk) => $"{luaScriptName}@{talk}";

    /// <summary>Unknown until the square knows their talks and the player's bonds.</summary>
    private bool? FindNews()
    {
        if (FadvHolder.Instance is not { UserLinkLevels.Count: > 0 } square
            || !square.NpcTalkPriority.ContainsKey(luaScriptName)) return null;
        var heard = GameServices.Get<ReadStateService>();
        return FindOpenTalks().Exists(talk => IsBondTalk(talk.Key) && !heard.IsHeard(AddressOf(talk.Key)));
    }

    private List<KeyValuePair<string, int>> FindOpenTalks()
    {
        if (FadvHolder.Instance is not { } holder || !holder.NpcTalkPriority.TryGetValue(luaScriptName, out var all))
            return [];
        var level = holder.GetCharacterLinkLevel(IdentityId);
        var numbers = level < 0 ? [] : holder.GetOpenTalkNumbers(IdentityId, Math.Max(level, 1)).ToList();
        return [.. all.Where(talk => talk.Value > 0 && IsOpen(talk.Key))];

        bool IsOpen(string key) => key switch
        {
            EventTalk =>
                holder.UserQuestChapters.Values.Any(each => each.IsUnlocked && each.isEvent() && each.IsActive),
            NewcomerTalk => holder.IsCharacterOneDayFromRegister(_guest?.MasterCharacterId ?? 0),
            _ => !IsBondTalk(key)
                || !int.TryParse(key[LinkTalk.Length..], out var number) || numbers.Contains(number),
        };
    }
}
