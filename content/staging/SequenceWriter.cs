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
    const double LookAheadSeconds = 2.5;

    readonly TemplateMaker m_container;
    readonly Dictionary<string, TemplateMaker> m_timelines = [];

    public SequenceWriter(TemplateMaker t, double seconds)
    {
        Length = ToFrame(seconds);
        t.Add<ReelSequence>(sequence => (sequence.Length, sequence.Rate) = (Length, Rate));
        m_container = t.Group("Container").Add<ReelContainer>();
    }

    /// <summary>The length of the sequence in frames.</summary>
    public int Length { get; }

    public override StageWriter AddTimeline(string name, string owner)
    {
        if (!m_timelines.ContainsKey(name))
            m_timelines[name] = m_container.Group(name).Add<ReelTimeline>(timeline => timeline.OwnerPath = owner);
        return this;
    }

    /// <summary>Adds an event to a timeline. A timeline that isn't there yet is made without an owner.</summary>
    public SequenceWriter AddEvent<T>(string timeline, double from, double to, Action<T>? set = null)
        where T : ReelEvent, new()
    {
        if (!m_timelines.TryGetValue(timeline, out var line)) AddTimeline(timeline, "");
        var one = new T
        {
            FirstFrame = Math.Min(ToFrame(from), Length), LastFrame = Math.Clamp(ToFrame(to), ToFrame(from), Length)
        };
        set?.Invoke(one);
        m_timelines[timeline].Object.Add(one);
        return this;
    }

    public override StageWriter AddState(string timeline, double from, double to, string state, string below) =>
        AddEvent<FStateEvent>(timeline, from, to, one => (one.m_state, one.m_below) = (state, below));

    public override StageWriter AddRole(string timeline, Role role) =>
        AddEvent<FRoleEvent>(timeline, 0, (double)Length / Rate, one => one.m_role = role);

    public override StageWriter AddSound(double from, double to, int id, bool ends, double start = 0) =>
        AddEvent<FCueSoundEvent>("Sound", from, to,
            one => (one.m_data.m_seId, one.m_data.m_finish, one.m_data.m_startTime) = (id, ends, (float)start));

    public override StageWriter AddVoice(double from, double to, int id) =>
        AddEvent<FCueVoiceEvent>("Voice", from, to, one => (one.m_data.m_seId, one.m_data.m_finish) = (id, false));

    public override StageWriter AddMessage(double from, double to, int slot, int message, FMessageType type, Vector2 at,
        string other = "") => AddEvent<FMessageEvent>("Words", from, to, one =>
        {
            (one.m_data.m_target, one.m_data.m_messageId, one.m_data.m_type) =
                (slot > 0 ? (FMessageOwner)(slot - 1) : FMessageOwner.Other, message, type);
            (one.m_data.m_fontSize, one.m_data.m_action, one.m_data.m_localPos, one.m_data.m_otherPath) =
                (20, FMessageAction.In_Out, at, other);
        });

    public override void AddLightBeams(double from, double to, int[] slots, bool alone)
    {
        AwaitFigures(from, slots);
        AddEvent<FFollowEvent>("Spots", from, to, one => (one.m_slots, one.m_alone) = (slots, alone));
    }

    public override void AwaitFigures(double at, int[] slots)
    {
        AddTimeline("Spots", SequenceTemplates.RigPrefix + "light");
        AddEvent<FAwaitEvent>("Spots", Math.Max(0, at - LookAheadSeconds), at, one => one.m_slots = slots);
    }

    public override void AddSongWords(double from, double to, int words) =>
        AddEvent<FSongWordsEvent>("Songs", from, to,
            one => (one.m_data.m_wordsId, one.m_data.m_fontSize, one.m_data.m_action) =
                (words, 22, FSongWordsAction.In_Out));

    public override void AddClock(double from, double to) => AddEvent<FPerformanceTimeEvent>("Time", from, to);

    public override StageWriter AddMark(double from, double to, int slot, int sign) =>
        AddEvent<FEmotionIconEvent>("Marks", from, to,
            one => (one.m_data.m_target, one.m_data.m_type) =
                ((FEmotionIconOwner)(slot - 1), (FEmotionIconType)(sign - 1)));

    public override StageWriter AddNarration(double from, double to, int text) =>
        AddEvent<FNarrationEvent>("Tells", from, to, one => one.m_data.m_narrationId = text);

    public override StageWriter AddLabel(double from, double to, int kind, int text, string on, int width) =>
        AddEvent<FShowLabelEvent>("Labels", from, to,
            one => (one.m_data.m_labelId, one.m_data.m_textId, one.m_data.m_width, one.m_path) =
                (kind, text, width, on));
}
