using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

public enum FEmotionIconOwner { Charactor_1, Charactor_2, Charactor_3, Charactor_4, Charactor_5, Charactor_6, Other }

/// <summary>Comes, stays and goes.</summary>
public enum FEmotionIconAction { In_Off }

public enum FEmotionIconType
{
    EmoIcon01, EmoIcon02, EmoIcon03, EmoIcon04, EmoIcon05, EmoIcon06, EmoIcon07, EmoIcon08, EmoIcon09, EmoIcon10,
    EmoIcon11, EmoIcon12, EmoIcon13, EmoIcon14, EmoIcon15, EmoIcon16, EmoIcon17, EmoIcon18, EmoIcon19, EmoIcon20,
}

/// <summary>Which sign, and over whom.</summary>
[Authored]
public sealed class FEmotionIconData
{
    public FEmotionIconOwner m_target;
    [System.Text.Json.Serialization.JsonIgnore] public SceneObject? m_otherObj;
    public string m_otherPath = "";
    public FEmotionIconAction m_action;
    public FEmotionIconType m_type;

    /// <summary>Left and right are exchanged.</summary>
    public bool m_reverse;
    public Vector2 m_localPos;
}

/// <summary>Hangs signs over the heads of figures.</summary>
public abstract class EmotionIconService : Component
{
    readonly RowTable<string, ReelEmoIconScriptableData> m_emoIconDic = new(static row => row.iconType);
    ObjectPool<FEmotionIconType>? m_pool;
    IReadOnlyList<CharactorSdScript?> m_charaScripts = [];
    string m_tagName = "";

    ObjectPool<FEmotionIconType> Pool => m_pool ??= new(Object);

    public void Init(IReadOnlyList<CharactorSdScript?> scripts, string tagName) => (m_charaScripts, m_tagName) = (scripts, tagName);

    public void Add<TRow>(CutsceneTable<TRow>? rows, string? tag = null) where TRow : ReelEmoIconScriptableData
    {
        if (rows != null && m_emoIconDic.IsEmpty) m_tagName = tag ?? m_tagName;
        m_emoIconDic.Add(rows);
    }

    /// <summary>A sign in its place, or null where there is nobody, or no such sign.</summary>
    public EmoIconScript? GetScript(FEmotionIconData order)
    {
        var anchor = order.m_target == FEmotionIconOwner.Other ? order.m_otherObj : m_charaScripts.ElementAtOrDefault((int)order.m_target).Live()?.linkEmoObj;
        if (!anchor.IsLive() || m_emoIconDic[order.m_type.ToString()] is not { filePath.Length: > 0 } info) return null;
        var icon = Pool.Take(order.m_type, info.filePath, m_tagName);
        icon.PutUnder(anchor, Keep.Nothing);
        icon.Place = new(order.m_localPos, 0);
        float width = MathF.Abs(anchor.Size.X);
        icon.Size = anchor.Size with { X = order.m_reverse ? -width : width };
        if (icon.Get<EmoIconScript>() is { } script) return script;
        Pool.Return(icon);
        return null;
    }

    public void Remove(SceneObject? icon) => Pool.Return(icon);

    public void Dispose()
    {
        m_emoIconDic.Clear();
        m_pool?.Clear();
    }
}

public sealed class ReelEmotionIconManager : EmotionIconService;
public sealed class TimelineEmotionIconManager : EmotionIconService;
