/*
 * Turns the calls made on a StageWriter into events on the timelines of one sequence template.
 * SequenceTemplates creates a writer with the duration of the sequence and hands it to
 * SequenceCues. The constructor fixes the length in frames and makes the container, and the other
 * methods go through AddTimeline and AddEvent, which share m_timelines. Callers give times in
 * seconds from the start of the sequence, and AddEvent converts them to frames. A timeline gets
 * its owner only when it is made, so one that needs an owner must be added before its first event.
 */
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
    /// <summary>
    /// Upright windows show only a part of the stage. They learn this many seconds ahead whom they must show, so that
    /// they don't move away from those people just before.
    /// </summary>
    const double LookAheadSeconds = 2.5;

    readonly TemplateMaker m_container;
    /// <summary>
    /// Keyed by timeline name, which is also the name of the timeline's group in the container, so
    /// events with the same name share one timeline.
    /// </summary>
    readonly Dictionary<string, TemplateMaker> m_timelines = [];

    public SequenceWriter(TemplateMaker t, double seconds)
    {
        // Set first, because the ReelSequence takes over this value and AddEvent cuts events to
        // it.
        Length = ToFrameNumber(seconds);
        t.Add<ReelSequence>(sequence => (sequence.Length, sequence.Rate) = (Length, FramesPerSecond));
        m_container = t.Group("Container").Add<ReelContainer>();
    }

    /// <summary>The length of the sequence in frames.</summary>
    public int Length { get; }

    /// <summary>
    /// Does nothing if the name is known already: the first owner stays, even when a later call
    /// passes another.
    /// </summary>
    public override StageWriter AddTimeline(string name, string owner)
    {
        if (!m_timelines.ContainsKey(name))
            m_timelines[name] = m_container.Group(name).Add<ReelTimeline>(timeline => timeline.OwnerPath = owner);
        return this;
    }

    /// <summary>Adds an event to a timeline. A timeline that isn't there yet is made without an owner.</summary>
    public SequenceWriter AddEvent<T>(string timeline, double startTime, double endTime, Action<T>? set = null)
        where T : ReelEvent, new()
    {
        if (!m_timelines.ContainsKey(timeline)) AddTimeline(timeline, owner: "");
        // In a sequence of 100 frames, an event from frame 90 to 120 ends at 100, and one from 90
        // to 80 ends at 90, so it never ends before it starts.
        var newEvent = new T
        {
            FirstFrame = Math.Min(ToFrameNumber(startTime), Length),
            LastFrame = Math.Clamp(ToFrameNumber(endTime), ToFrameNumber(startTime), Length)
        };
        // The callback runs once the frames are set, so it could still read or replace them.
        set?.Invoke(newEvent);
        m_timelines[timeline].Object.Add(newEvent);
        return this;
    }

    public override StageWriter AddState(string timelineName, double startTime, double endTime, string state,
        string childName) =>
        AddEvent<FStateEvent>(timelineName, startTime, endTime, change =>
            (change.m_state, change.PartName) = (state, childName));

    /// <summary>
    /// Spans the whole sequence. AddEvent expects seconds, so the length is converted back, and the
    /// cast keeps fractions: 45 frames at a rate of 30 would be 1.5 seconds.
    /// </summary>
    public override StageWriter AddRole(string figureOrThing, Role role) =>
        AddEvent<FRoleEvent>(figureOrThing, startTime: 0, (double)Length / FramesPerSecond,
            acting => acting.m_role = role);

    public override StageWriter AddSound(double startTime, double endTime, int id, bool stopsAtEnd,
        double soundStart = 0) =>
        AddEvent<FCueSoundEvent>("Sound", startTime, endTime, sound =>
        {
            sound.m_data.m_seId = id;
            sound.m_data.m_finish = stopsAtEnd;
            sound.m_data.m_startTime = (float)soundStart;
        });

    public override StageWriter AddVoice(double startTime, double endTime, int id) =>
        AddEvent<FCueVoiceEvent>("Voice", startTime, endTime, voice =>
        {
            voice.m_data.m_seId = id;
            // The same setting that AddSound makes when stopsAtEnd is false.
            voice.m_data.m_finish = false;
        });

    public override StageWriter AddMessage(double startTime, double endTime, int speakerNumber, int messageNumber,
        FMessageType type, Vector2 balloonTip, string otherSpeaker = "") =>
            AddEvent<FMessageEvent>("Words", startTime, endTime, words =>
            {
                // The assignments below reach the event only as long as m_data is a class; with a
                // struct they would fill a copy.
                var messageData = words.m_data;
                // Owners count from 0, and speakers from 1.
                messageData.m_target = speakerNumber > 0 ? (FMessageOwner)(speakerNumber - 1) : FMessageOwner.Other;
                messageData.m_otherPath = otherSpeaker;
                messageData.m_messageId = messageNumber;
                messageData.m_type = type;
                messageData.m_fontSize = 20;
                messageData.m_action = FMessageAction.In_Out;
                messageData.m_localPos = balloonTip;
            });

    public override void AddLightBeams(double startTime, double endTime, int[] figureNumbers, bool darkensOthers)
    {
        // Must come before the beams are added, because it makes the "Spots" timeline with the
        // light as its owner. AddEvent alone would make it with an empty owner, which would then
        // stay.
        KeepFiguresInView(startTime, figureNumbers);
        AddEvent<FFollowEvent>("Spots", startTime, endTime, beams =>
            (beams.m_slots, beams.m_alone) = (figureNumbers, darkensOthers));
    }

    public override void KeepFiguresInView(double time, int[] figureNumbers)
    {
        AddTimeline("Spots", SequenceTemplates.RigPrefix + "light");
        // For a time of 4 the event lasts from 1.5 to 4, and for a time of 1 from 0 to 1, because
        // nothing can start before the sequence.
        AddEvent<FAwaitEvent>("Spots", Math.Max(0, time - LookAheadSeconds), time,
            awaited => awaited.m_slots = figureNumbers);
    }

    public override void AddSongWords(double startTime, double endTime, int lineNumber) =>
        AddEvent<FSongWordsEvent>("Songs", startTime, endTime, song =>
        {
            song.m_data.m_wordsId = lineNumber;
            song.m_data.m_fontSize = 22;
            song.m_data.m_action = FSongWordsAction.In_Out;
        });

    public override void AddClock(double startTime, double endTime) =>
        AddEvent<FPerformanceTimeEvent>("Time", startTime, endTime);

    /// <summary>
    /// Speakers and icons both count from 1 here and from 0 in the enums, so speaker 1 with icon 3
    /// becomes owner 0 with type 2. Unlike in AddMessage, 0 has no meaning of its own, so both
    /// numbers must be at least 1.
    /// </summary>
    public override StageWriter AddEmotionIcon(double startTime, double endTime, int speakerNumber, int iconNumber) =>
        AddEvent<FEmotionIconEvent>("Marks", startTime, endTime, icon =>
        {
            icon.m_data.m_target = (FEmotionIconOwner)(speakerNumber - 1);
            icon.m_data.m_type = (FEmotionIconType)(iconNumber - 1);
        });

    public override StageWriter AddNarration(double startTime, double endTime, int textNumber) =>
        AddEvent<FNarrationEvent>("Tells", startTime, endTime, narration =>
            narration.m_data.m_narrationId = textNumber);

    /// <summary>
    /// The kind and the text number are passed on unchanged, without the shift by one that icons
    /// need.
    /// </summary>
    public override StageWriter AddLabel(double startTime, double endTime, int labelKind, int textNumber,
        string holderPath, int width) =>
        AddEvent<FShowLabelEvent>("Labels", startTime, endTime, label =>
        {
            label.m_path = holderPath;
            label.m_data.m_labelId = labelKind;
            label.m_data.m_textId = textNumber;
            label.m_data.m_width = width;
        });
}
