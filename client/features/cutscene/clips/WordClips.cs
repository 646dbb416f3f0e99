using System.Text.Json.Serialization;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Clips;

// What is said, told and written on a stage, in timelines. Each clip carries the same record as its event.

/// <summary>Something that is there as long as the clip lasts.</summary>
public abstract class ShownBehaviour : CustomBaseClipBehaviour
{
    StateShow m_show = null!;

    private protected abstract Appearance? Appear();

    protected override void onInit() => m_show = new();
    protected override void onPlay() => m_show.Begin(Appear());
    protected override void onProcess(double time) => m_show.playSync((float)time);
    protected override void onFinish() => m_show.End();
    protected override void onStop() => m_show.Drop();
}

/// <summary>Somebody says something.</summary>
public sealed class CustomMessageCommentBehaviour : ShownBehaviour
{
    public FMessageData data { get; set; } = new();

    protected override void onInit()
    {
        base.onInit();
        (data.m_otherObj, data.m_otherPath) = ObjectPaths.Join(data.m_otherObj, data.m_otherPath);
    }

    private protected override Appearance? Appear() => TimelineManager.Instance?.Message.Show(data);
}

public sealed class CustomMessageCommentAsset : CustomBaseAsset<CustomMessageCommentBehaviour>;
public sealed class CustomMessageCommentMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomMessageCommentTrack : CustomBaseTrack<CustomMessageCommentAsset, CustomMessageCommentBehaviour, CustomMessageCommentMixerBehaviour>;

/// <summary>A sign over somebody's head.</summary>
public sealed class CustomEmotionIconBehaviour : ShownBehaviour
{
    public FEmotionIconData data { get; set; } = new();

    protected override void onInit()
    {
        base.onInit();
        (data.m_otherObj, data.m_otherPath) = ObjectPaths.Join(data.m_otherObj, data.m_otherPath);
    }

    private protected override Appearance? Appear() => TimelineManager.Instance?.EmoIcon.Show(data);
}

public sealed class CustomEmotionIconAsset : CustomBaseAsset<CustomEmotionIconBehaviour>;
public sealed class CustomEmotionIconMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomEmotionIconTrack : CustomBaseTrack<CustomEmotionIconAsset, CustomEmotionIconBehaviour, CustomEmotionIconMixerBehaviour>;

/// <summary>Something is told.</summary>
public sealed class CustomNarrationBehaviour : CustomBaseClipBehaviour
{
    public FNarrationData data { get; set; } = new();

    NarrationScript? m_script;
    double m_prevTime;

    protected override void onPlay() => (m_script, m_prevTime) = (TimelineManager.Instance?.Narration.GetScript(data), 0);

    protected override void onProcess(double time)
    {
        m_script.Live()?.UpdateAnimation((float)(time - m_prevTime));
        m_prevTime = time;
    }

    protected override void onPause() => m_script.Live()?.Pause();
    protected override void onResume() => m_script.Live()?.Resume();
    protected override void onFinish() => TimelineManager.Instance?.Narration.Reset(m_script);
    protected override void onStop() => onFinish();
}

public sealed class CustomNarrationAsset : CustomBaseAsset<CustomNarrationBehaviour>;
public sealed class CustomNarrationMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomNarrationTrack : CustomBaseTrack<CustomNarrationAsset, CustomNarrationBehaviour, CustomNarrationMixerBehaviour>;

/// <summary>A label on the stage.</summary>
public sealed class CustomShowLabelBehaviour : CustomBaseClipBehaviour
{
    public FShowLabelData data { get; set; } = new();
    public string path { get; set; } = "";

    [JsonIgnore] public SceneObject? parentObject { get; set; }
    SceneObject? m_labelObj;

    protected override void onInit() => (parentObject, path) = ObjectPaths.Join(parentObject, path);
    protected override void onPlay() => m_labelObj = TimelineManager.Instance?.ShowLabel.GetObject(data, parentObject ?? owner);

    protected override void onFinish()
    {
        TimelineManager.Instance?.ShowLabel.Remove(m_labelObj);
        m_labelObj = null;
    }

    protected override void onStop() => onFinish();
}

public sealed class CustomShowLabelAsset : CustomBaseAsset<CustomShowLabelBehaviour>;
public sealed class CustomShowLabelMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomShowLabelTrack : CustomBaseTrack<CustomShowLabelAsset, CustomShowLabelBehaviour, CustomShowLabelMixerBehaviour>;
