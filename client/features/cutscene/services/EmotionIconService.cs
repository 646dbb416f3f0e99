using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

public enum FEmotionIconOwner { Charactor_1, Charactor_2, Charactor_3, Charactor_4, Charactor_5, Charactor_6, Other }

/// <summary>How a sign appears: it comes, stays and goes.</summary>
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

    /// <summary>Whether the sign is mirrored.</summary>
    public bool m_reverse;
    public Vector2 m_localPos;
}

/// <summary>Hangs signs over the heads of figures.</summary>
public abstract class EmotionIconService() : PooledObjectService(default)
{
    /// <summary>The size of all signs on the stage, however far back their figures stand.</summary>
    const float SignScale = 1.2f;

    /// <summary>How many times larger signs are in upright windows, which have fewer pixels.</summary>
    const float UprightScale = 1.3f;

    /// <summary>How far in front of its figure a sign hangs, so that no neighbour hides it.</summary>
    const float SignDepthOffset = 0.03f;

    readonly RowTable<string, ReelEmoIconScriptableData> m_emoIconDic = new(static row => row.iconType);
    IReadOnlyList<CharactorSdScript?> m_charaScripts = [];

    public void Init(IReadOnlyList<CharactorSdScript?> scripts, Tag tagName)
    {
        m_charaScripts = scripts;
        m_tagName = tagName;
    }

    public void AddFromAsset(ICutsceneRows<ReelEmoIconScriptableData>? rows, Tag? tagName = null) =>
        m_emoIconDic.Add(rows, tagName, ref m_tagName);
    public void AddFromPath<T>(string path, Tag tagName) where T : class, ICutsceneRows<ReelEmoIconScriptableData> =>
        AddFromAsset(AppResourceManager.Load<T>(path, tagName), tagName);

    /// <summary>Hangs a sign over a figure and returns it; null when there is no such figure or no such sign.</summary>
    public EmoIconScript? GetScript(FEmotionIconData iconData) => GetOrReturnToPool<EmoIconScript>(getIcon(iconData));

    public override void Dispose()
    {
        m_emoIconDic.Clear();
        base.Dispose();
    }

    internal Appearance? Show(FEmotionIconData iconData)
    {
        if (GetScript(iconData) is not { } sign) return null;
        var balloonAnimator = sign.ctrlFukiBaseAnimator;
        string? kind = balloonAnimator.States?.Name;
        return new(this, balloonAnimator, sign.Object,
            EnterState: $"{kind}_In", StayState: $"{kind}_On", LeaveState: $"{kind}_Off");
    }

    SceneObject? getIcon(FEmotionIconData iconData)
    {
        var figure = iconData.m_target == FEmotionIconOwner.Other
            ? null
            : m_charaScripts.ElementAtOrDefault((int)iconData.m_target).LiveOrNull();
        var anchor = iconData.m_target == FEmotionIconOwner.Other ? iconData.m_otherObj : figure?.linkEmoObj;
        if (!anchor.IsLive() || m_emoIconDic[iconData.m_type.ToString()] is not { filePath.Length: > 0 } info)
            return null;
        var icon = TakeFromPool(info.filePath);
        icon.PutUnder(anchor, NewPlace.OfParent);
        icon.Position = new(iconData.m_localPos, -SignDepthOffset);
        float size = 1;
        if (figure?.Object.FindFirst<Puppet>() is { } puppet && figure.Object.FindAbove<Panel>() is { } stage
            && MathF.Abs(anchor.SceneScale.Y) is > 0 and var anchorScale)
        {
            size = SignScale * (WindowFit.IsUpright ? UprightScale : 1) * stage.Object.SceneScale.Y / anchorScale;
            puppet.SignSize = size;
        }
        float width = MathF.Abs(anchor.Scale.X);
        icon.Scale = size * (anchor.Scale with { X = iconData.m_reverse ? -width : width });
        return icon;
    }
}

public sealed class ReelEmotionIconManager : EmotionIconService;
public sealed class TimelineEmotionIconManager : EmotionIconService;
