using System.Numerics;
using Quorel.Content.Templates;
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Events;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Writes a sequence of the game: a template with timelines and events.</summary>
public sealed class SequenceWriter : StageWriter
{
    /// <summary>How many seconds before a line upright windows know of it, and so don't turn away first.</summary>
    const double Ahead = 2.5;

    readonly TemplateMaker m_container;
    readonly Dictionary<string, TemplateMaker> m_timelines = [];

    public SequenceWriter(TemplateMaker t, double seconds)
    {
        Length = Frame(seconds);
        t.Add<ReelSequence>(sequence => (sequence.Length, sequence.Rate) = (Length, Rate));
        m_container = t.Group("Container").Add<ReelContainer>();
    }

    /// <summary>The length of the sequence in frames.</summary>
    public int Length { get; }

    public override StageWriter Timeline(string name, string owner)
    {
        if (!m_timelines.ContainsKey(name))
            m_timelines[name] = m_container.Group(name).Add<ReelTimeline>(timeline => timeline.OwnerPath = owner);
        return this;
    }

    /// <summary>Adds an event to a timeline. A timeline that isn't there yet is made without an owner.</summary>
    public SequenceWriter Event<T>(string timeline, double from, double to, Action<T>? set = null)
        where T : ReelEvent, new()
    {
        if (!m_timelines.TryGetValue(timeline, out var line)) Timeline(timeline, "");
        var one = new T
        {
            FirstFrame = Math.Min(Frame(from), Length), LastFrame = Math.Clamp(Frame(to), Frame(from), Length)
        };
        set?.Invoke(one);
        m_timelines[timeline].Object.Add(one);
        return this;
    }

    public override StageWriter State(string timeline, double from, double to, string state, string below) =>
        Event<FStateEvent>(timeline, from, to, one => (one.m_state, one.m_below) = (state, below));

    public override StageWriter Role(string timeline, Role role) =>
        Event<FRoleEvent>(timeline, 0, (double)Length / Rate, one => one.m_role = role);

    public override StageWriter Sound(double from, double to, int id, bool ends, double start = 0) =>
        Event<FCueSoundEvent>("Sound", from, to,
            one => (one.m_data.m_seId, one.m_data.m_finish, one.m_data.m_startTime) = (id, ends, (float)start));

    public override StageWriter Voice(double from, double to, int id) =>
        Event<FCueVoiceEvent>("Voice", from, to, one => (one.m_data.m_seId, one.m_data.m_finish) = (id, false));

    public override StageWriter Says(double from, double to, int slot, int message, FMessageType type, Vector2 at,
        string other = "") => Event<FMessageEvent>("Words", from, to, one =>
        {
            (one.m_data.m_target, one.m_data.m_messageId, one.m_data.m_type) = (slot > 0
                ? (FMessageOwner)(slot - 1)
                : FMessageOwner.Other, message, type);
            (one.m_data.m_fontSize, one.m_data.m_action, one.m_data.m_localPos, one.m_data.m_otherPath) = (20,
                FMessageAction.In_Out, at, other);
        });

    public override void Follows(double from, double to, int[] slots, bool alone)
    {
        Awaits(from, slots);
        Event<FFollowEvent>("Spots", from, to, one => (one.m_slots, one.m_alone) = (slots, alone));
    }

    public override void Awaits(double at, int[] slots)
    {
        Timeline("Spots", SequenceTemplates.RigName + "light");
        Event<FAwaitEvent>("Spots", Math.Max(0, at - Ahead), at, one => one.m_slots = slots);
    }

    public override void Sings(double from, double to, int words) =>
        Event<FSongWordsEvent>("Songs", from, to,
            one => (one.m_data.m_wordsId, one.m_data.m_fontSize, one.m_data.m_action) = (words, 22,
                FSongWordsAction.In_Out));

    public override void Counts(double from, double to) => Event<FPerformanceTimeEvent>("Time", from, to);

    public override StageWriter Mark(double from, double to, int slot, int sign) =>
        Event<FEmotionIconEvent>("Marks", from, to,
            one => (one.m_data.m_target, one.m_data.m_type) = ((FEmotionIconOwner)(slot - 1),
                (FEmotionIconType)(sign - 1)));

    public override StageWriter Tells(double from, double to, int text) =>
        Event<FNarrationEvent>("Tells", from, to, one => one.m_data.m_narrationId = text);

    public override StageWriter Label(double from, double to, int kind, int text, string on, int width) =>
        Event<FShowLabelEvent>("Labels", from, to,
            one => (one.m_data.m_labelId, one.m_data.m_textId, one.m_data.m_width, one.m_path) = (kind, text, width,
                on));
}
