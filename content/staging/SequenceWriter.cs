using Quorel.Content.Templates;
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Events;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Writes a sequence of the game: a template with timelines and events.</summary>
public sealed class SequenceWriter
{
    public const int Rate = 30;

    readonly TemplateMaker m_container;
    readonly Dictionary<string, TemplateMaker> m_timelines = [];

    public SequenceWriter(TemplateMaker t, double seconds)
    {
        Length = Frame(seconds);
        t.Add<ReelSequence>(sequence => (sequence.Length, sequence.Rate) = (Length, Rate));
        m_container = t.Group("Container").Add<ReelContainer>();
    }

    /// <summary>In frames.</summary>
    public int Length { get; }

    public static int Frame(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>Names a timeline and the object that it drives: the end of its path.</summary>
    public SequenceWriter Timeline(string name, string owner)
    {
        m_timelines[name] = m_container.Group(name).Add<ReelTimeline>(timeline => timeline.OwnerPath = owner);
        return this;
    }

    /// <summary>An event on a timeline, which is made without an owner when it isn't there yet.</summary>
    public SequenceWriter Event<T>(string timeline, double from, double to, Action<T>? set = null) where T : ReelEvent, new()
    {
        if (!m_timelines.TryGetValue(timeline, out var line)) Timeline(timeline, "");
        var one = new T { FirstFrame = Math.Min(Frame(from), Length), LastFrame = Math.Clamp(Frame(to), Frame(from), Length) };
        set?.Invoke(one);
        m_timelines[timeline].Object.Add(one);
        return this;
    }

    /// <summary>A state of the owner's animator.</summary>
    /// <param name="below">The name of an object below the owner that has it.</param>
    public SequenceWriter State(string timeline, double from, double to, string state, string below = "") =>
        Event<FStateEvent>(timeline, from, to, one => (one.m_state, one.m_below) = (state, below));

    public SequenceWriter Role(string timeline, Role role) => Event<FRoleEvent>(timeline, 0, (double)Length / Rate, one => one.m_role = role);

    /// <param name="id">The number in the feature's table of sounds.</param>
    public SequenceWriter Sound(double from, double to, int id, bool ends) => Event<FCueSoundEvent>("Sound", from, to, one => (one.m_data.m_seId, one.m_data.m_finish) = (id, ends));

    /// <param name="id">The number in the feature's table of voices.</param>
    public SequenceWriter Voice(double from, double to, int id) => Event<FCueVoiceEvent>("Voice", from, to, one => (one.m_data.m_seId, one.m_data.m_finish) = (id, false));

    /// <param name="slot">The speaker's, from 1.</param>
    /// <param name="height">Of the balloon's foot over the speaker's feet, in units of the interface.</param>
    public SequenceWriter Says(double from, double to, int slot, int message, FMessageType type, float height) => Event<FMessageEvent>("Words", from, to, one =>
    {
        (one.m_data.m_target, one.m_data.m_messageId, one.m_data.m_type) = ((FMessageOwner)(slot - 1), message, type);
        (one.m_data.m_fontSize, one.m_data.m_action, one.m_data.m_localPos) = (20, FMessageAction.In_Out, new(0, height));
    });

    /// <param name="sign">From 1.</param>
    public SequenceWriter Mark(double from, double to, int slot, int sign) => Event<FEmotionIconEvent>("Marks", from, to, one =>
        (one.m_data.m_target, one.m_data.m_type) = ((FEmotionIconOwner)(slot - 1), (FEmotionIconType)(sign - 1)));

    public SequenceWriter Tells(double from, double to, int text) => Event<FNarrationEvent>("Tells", from, to, one => one.m_data.m_narrationId = text);

    /// <param name="on">The object on which it hangs.</param>
    public SequenceWriter Label(double from, double to, int kind, int text, string on) => Event<FShowLabelEvent>("Labels", from, to, one =>
        (one.m_data.m_labelId, one.m_data.m_textId, one.m_path) = (kind, text, on));
}
