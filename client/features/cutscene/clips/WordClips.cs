using System.Text.Json.Serialization;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Clips;

// What is said, told and written on a stage, in timelines.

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
    public sealed class Data
    {
        public FMessageOwner target;
        [JsonIgnore] public SceneObject? otherObj;
        public string otherPath = "";
        public FMessageAction action;
        public int messageId;
        public int fontSize = 24;
        public FMessageType type;

        /// <summary>From the speaker's feet.</summary>
        public Vector2 localPos = new(0, 240);
        public float rotateZ;
        public bool reverseAll;
        public bool reverseText;

        internal FMessageData Order => new()
        {
            m_target = target, m_otherObj = ObjectPaths.Join(otherObj, otherPath).Thing, m_action = action, m_messageId = messageId, m_fontSize = fontSize,
                m_type = type,
            m_localPos = localPos, m_rotateZ = rotateZ, m_reverseAll = reverseAll, m_reverseText = reverseText,
        };
    }

    public Data data { get; set; } = new();

    private protected override Appearance? Appear() => TimelineManager.Instance?.Message.Show(data.Order);
}

public sealed class CustomMessageCommentAsset : CustomBaseAsset<CustomMessageCommentBehaviour>;
public sealed class CustomMessageCommentMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomMessageCommentTrack : CustomBaseTrack<CustomMessageCommentAsset, CustomMessageCommentBehaviour, CustomMessageCommentMixerBehaviour>;

/// <summary>A sign over somebody's head.</summary>
public sealed class CustomEmotionIconBehaviour : ShownBehaviour
{
    public sealed class Data
    {
        public FEmotionIconOwner target;
        [JsonIgnore] public SceneObject? otherObj;
        public string otherPath = "";
        public FEmotionIconAction action;
        public FEmotionIconType type;
        public Vector2 localPos;

        /// <summary>Left and right are exchanged.</summary>
        public bool reverse;

        internal FEmotionIconData Order => new()
        {
            m_target = target, m_otherObj = ObjectPaths.Join(otherObj, otherPath).Thing, m_action = action, m_type = type, m_localPos = localPos,
                m_reverse = reverse,
        };
    }

    public Data data { get; set; } = new();

    private protected override Appearance? Appear() => TimelineManager.Instance?.EmoIcon.Show(data.Order);
}

public sealed class CustomEmotionIconAsset : CustomBaseAsset<CustomEmotionIconBehaviour>;
public sealed class CustomEmotionIconMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomEmotionIconTrack : CustomBaseTrack<CustomEmotionIconAsset, CustomEmotionIconBehaviour, CustomEmotionIconMixerBehaviour>;

/// <summary>Something is told.</summary>
public sealed class CustomNarrationBehaviour : CustomBaseClipBehaviour
{
    public sealed class Data
    {
        public int narrationId;
        public int fontSize = 24;
        public FNarrationAction action;
    }

    public Data data { get; set; } = new();

    NarrationScript? m_script;
    double m_prevTime;

    protected override void onPlay() => (m_script, m_prevTime) =
        (TimelineManager.Instance?.Narration.GetScript(new() { m_narrationId = data.narrationId, m_fontSize = data.fontSize, m_action = data.action }), 0);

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
    /// <summary>A kind of label and its text. Sizes of 0 are those of the kind.</summary>
    public sealed class Data
    {
        public int labelId;
        public int textId;
        public int fontSize;
        public int width;
        public int height;
    }

    public Data data { get; set; } = new();
    public string path { get; set; } = "";

    [JsonIgnore] public SceneObject? parentObject { get; set; }
    SceneObject? m_labelObj;

    protected override void onInit() => parentObject = ObjectPaths.Join(parentObject, path).Thing;

    protected override void onPlay() => m_labelObj = TimelineManager.Instance?.ShowLabel.GetObject(new()
        { m_labelId = data.labelId, m_textId = data.textId, m_fontSize = data.fontSize, m_width = data.width, m_height = data.height },
            parentObject ?? owner);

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
