/*
 * Shows words and signs on the stage while the time is inside a clip. When a clip begins, onPlay
 * passes its data to a service of TimelineManager and keeps what comes back; onFinish or onStop
 * gives it up again. Balloons and signs share ShownBehaviour, which leaves the timing to an
 * AppearancePlayer, while narration and labels hold the service's object themselves. The asset,
 * mixer and track types add no behaviour and only bind each kind of clip to the generic base
 * classes.
 */
using System.Text.Json.Serialization;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Clips;

// Clips for balloons, signs, narration and labels. Their data is converted to the data of sequence events, since the
// services read only that.

/// <summary>Shows something on the stage as long as the clip lasts.</summary>
public abstract class ShownBehaviour : CustomBaseClipBehaviour
{
    /// <summary>
    /// Made in onInit and not in onPlay, because a clip that the time jumps over gets onProcess and
    /// onFinish without onPlay, and both use the player.
    /// </summary>
    AppearancePlayer m_appearancePlayer = null!;

    /// <summary>
    /// Called anew each time the clip begins, so a clip that is played again gets a new request to
    /// its service. The result is null when there is no TimelineManager.
    /// </summary>
    private protected abstract Appearance? CreateAppearance();

    protected override void onInit() => m_appearancePlayer = new();
    protected override void onPlay() => m_appearancePlayer.Begin(CreateAppearance());
    protected override void onProcess(double time) => m_appearancePlayer.playSync((float)time);
    protected override void onFinish() => m_appearancePlayer.End();
    /// <summary>
    /// Runs when the time goes back before the clip, or enters it again after its end. In both
    /// cases End may already have been called.
    /// </summary>
    protected override void onStop() => m_appearancePlayer.EndAtOnce();
}

/// <summary>Shows a speech balloon.</summary>
public sealed class CustomMessageCommentBehaviour : ShownBehaviour
{
    public enum MsgOwner { Charactor_1, Charactor_2, Charactor_3, Charactor_4, Charactor_5, Charactor_6, Other }
    public enum MsgAction { On_Off, On_Out, In_Off, In_Out }
    public enum MsgType { Ballon_Default, Ballon_Inner, Ballon_Shout, Ballon_Angry }

    /// <summary>What a balloon says, who says it, and how the balloon looks.</summary>
    public sealed class Data
    {
        public MsgOwner target;
        /// <summary>
        /// Left out of the JSON, so a loaded clip has only otherPath to find the object by; onInit
        /// resolves the two together.
        /// </summary>
        [JsonIgnore] public SceneObject? otherObj;
        public string otherPath = "";
        public MsgAction action;
        public int messageId, fontSize = 24;
        public MsgType type;
        public Vector2 localPos = new(0, 240);
        public float rotateZ;
        public bool reverseAll, reverseText;

        /// <summary>
        /// The enums are cast by number and not by name: MsgAction.In_Off is 2 and becomes the
        /// FMessageAction with the value 2. Adding, removing or moving a member must therefore keep
        /// the numbers equal on both sides, or balloons silently get another action, type or
        /// speaker.
        /// </summary>
        public static implicit operator FMessageData(Data data) => new()
        {
            m_target = (FMessageOwner)data.target,
            m_otherObj = data.otherObj, m_otherPath = data.otherPath, // a speaker who isn't one of the cast
            m_action = (FMessageAction)data.action,
            m_messageId = data.messageId, m_fontSize = data.fontSize, m_type = (FMessageType)data.type,
            m_localPos = data.localPos,
            m_rotateZ = data.rotateZ, m_reverseAll = data.reverseAll, m_reverseText = data.reverseText,
        };
    }

    public Data data { get; set; } = new();

    protected override void onInit()
    {
        // Must stay, since the base method creates the player that onPlay needs.
        base.onInit();
        (data.otherObj, data.otherPath) = ObjectPaths.Resolve(data.otherObj, data.otherPath);
    }

    private protected override Appearance? CreateAppearance() => TimelineManager.Instance?.Message.Show(data);
}

public sealed class CustomMessageCommentAsset : CustomBaseAsset<CustomMessageCommentBehaviour>;
public sealed class CustomMessageCommentMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomMessageCommentTrack
    : CustomBaseTrack<CustomMessageCommentAsset, CustomMessageCommentBehaviour, CustomMessageCommentMixerBehaviour>;

/// <summary>Shows a sign over a figure's head.</summary>
public sealed class CustomEmotionIconBehaviour : ShownBehaviour
{
    public enum IconOwner { Charactor_1, Charactor_2, Charactor_3, Charactor_4, Charactor_5, Charactor_6, Other }
    public enum IconAction { In_Off }
    /// <summary>
    /// Cast by number to FEmotionIconType, so the order counts: EmoIcon01 is 0 and EmoIcon20 is 19.
    /// A new sign in the middle would shift those after it.
    /// </summary>
    public enum IconType
    {
        EmoIcon01, EmoIcon02, EmoIcon03, EmoIcon04, EmoIcon05, EmoIcon06, EmoIcon07, EmoIcon08, EmoIcon09, EmoIcon10,
        EmoIcon11, EmoIcon12, EmoIcon13, EmoIcon14, EmoIcon15, EmoIcon16, EmoIcon17, EmoIcon18, EmoIcon19, EmoIcon20,
    }

    /// <summary>Which sign, and over whom.</summary>
    public sealed class Data
    {
        public IconOwner target;
        [JsonIgnore] public SceneObject? otherObj;
        public string otherPath = "";
        public IconAction action;
        public IconType type;
        public Vector2 localPos;
        public bool reverse;

        public static implicit operator FEmotionIconData(Data data) => new()
        {
            m_target = (FEmotionIconOwner)data.target, m_otherObj = data.otherObj, m_otherPath = data.otherPath,
            m_action = (FEmotionIconAction)data.action, m_type = (FEmotionIconType)data.type,
            m_localPos = data.localPos, m_reverse = data.reverse,
        };
    }

    public Data data { get; set; } = new();

    protected override void onInit()
    {
        base.onInit();
        (data.otherObj, data.otherPath) = ObjectPaths.Resolve(data.otherObj, data.otherPath);
    }

    private protected override Appearance? CreateAppearance() => TimelineManager.Instance?.EmoIcon.Show(data);
}

public sealed class CustomEmotionIconAsset : CustomBaseAsset<CustomEmotionIconBehaviour>;
public sealed class CustomEmotionIconMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomEmotionIconTrack
    : CustomBaseTrack<CustomEmotionIconAsset, CustomEmotionIconBehaviour, CustomEmotionIconMixerBehaviour>;

/// <summary>Shows a text of the narrator.</summary>
public sealed class CustomNarrationBehaviour : CustomBaseClipBehaviour
{
    public enum NarrationAction { On_Off, On_Out, In_Off, In_Out }

    /// <summary>The narrator's text, and how it comes and goes.</summary>
    public sealed class Data
    {
        public int narrationId, fontSize = 24;
        public NarrationAction action;

        /// <summary>
        /// Lets GetScript take the clip's data directly. The action goes over by its number, so
        /// both enums need the same order.
        /// </summary>
        public static implicit operator FNarrationData(Data data) =>
            new()
            {
                m_narrationId = data.narrationId, m_fontSize = data.fontSize, m_action = (FNarrationAction)data.action
            };
    }

    public Data data { get; set; } = new();

    NarrationScript? m_script;
    /// <summary>
    /// Clip time of the last onProcess, in seconds; onPlay sets it back to 0.
    /// </summary>
    double m_prevTime;

    protected override void onPlay()
    {
        m_script = TimelineManager.Instance?.Narration.GetScript(data);
        m_prevTime = 0;
    }

    protected override void onProcess(double time)
    {
        // The script wants the time passed since the last call, not the clip's time: after 0.4, a
        // call with 0.5 advances it by about 0.1. If the time enters the clip 3 seconds in, the
        // first step is 3, which brings the script up to date. Pauses add nothing, since the
        // clip's time stands still during them.
        m_script.LiveOrNull()?.UpdateAnimation((float)(time - m_prevTime));
        m_prevTime = time;
    }

    protected override void onPause() => m_script.LiveOrNull()?.Pause();
    protected override void onResume() => m_script.LiveOrNull()?.Resume();
    protected override void onFinish() => TimelineManager.Instance?.Narration.Reset(m_script);
    /// <summary>
    /// When the time goes back after the clip's end, this follows an earlier onFinish, so Reset can
    /// get the same script a second time.
    /// </summary>
    protected override void onStop() => onFinish();
}

public sealed class CustomNarrationAsset : CustomBaseAsset<CustomNarrationBehaviour>;
public sealed class CustomNarrationMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomNarrationTrack
    : CustomBaseTrack<CustomNarrationAsset, CustomNarrationBehaviour, CustomNarrationMixerBehaviour>;

/// <summary>
/// Keeps a label in the scene from onPlay to onFinish. It has no onProcess, so the label isn't
/// updated as the clip's time passes.
/// </summary>
public sealed class CustomShowLabelBehaviour : CustomBaseClipBehaviour
{
    /// <summary>A kind of label and its text. A size of 0 stands for the usual size of that kind.</summary>
    public sealed class Data
    {
        public int labelId, textId, fontSize, width, height;

        public static implicit operator FShowLabelData(Data data) =>
            new()
            {
                m_labelId = data.labelId, m_textId = data.textId, m_fontSize = data.fontSize, m_width = data.width,
                m_height = data.height
            };
    }

    public Data data { get; set; } = new();
    public string path { get; set; } = "";

    [JsonIgnore] public SceneObject? parentObject { get; set; }
    SceneObject? m_labelObj;

    protected override void onInit() => (parentObject, path) = ObjectPaths.Resolve(parentObject, path);
    /// <summary>
    /// Without a parent of its own, the label goes to the object that the track is bound to.
    /// </summary>
    protected override void onPlay() => // shows a label in the scene, such as a figure's name
        m_labelObj = TimelineManager.Instance?.ShowLabel.GetObject(data, parentObject ?? owner);

    protected override void onFinish()
    {
        TimelineManager.Instance?.ShowLabel.Remove(m_labelObj);
        // Forgets the label so that a later onStop, after the clip has already finished, doesn't
        // remove the same object twice; Remove then gets null.
        m_labelObj = null;
    }

    /// <summary>
    /// Covers a clip that is left backwards, before its end, where onFinish wouldn't run and the
    /// label would stay.
    /// </summary>
    protected override void onStop() => onFinish();
}

public sealed class CustomShowLabelAsset : CustomBaseAsset<CustomShowLabelBehaviour>;
public sealed class CustomShowLabelMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomShowLabelTrack
    : CustomBaseTrack<CustomShowLabelAsset, CustomShowLabelBehaviour, CustomShowLabelMixerBehaviour>;
