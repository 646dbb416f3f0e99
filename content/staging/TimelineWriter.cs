using System.Numerics;
using System.Text.Json;
using Quorel.Engine.Assets;
using Quorel.Engine.Timelines;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Clips;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Writes a timeline of the game: a data asset with tracks and clips.</summary>
public sealed class TimelineWriter(string name, double seconds) : StageWriter
{
    readonly Dictionary<string, string> m_owners = [];
    readonly List<TimelineTrack> m_tracks = [];
    readonly List<string> m_paths = [];
    readonly List<CustomCueSoundAsset> m_sounds = [];
    readonly List<CustomCueVoiceAsset> m_voices = [];
    readonly List<CustomMessageCommentAsset> m_words = [];
    readonly List<CustomEmotionIconAsset> m_marks = [];
    readonly List<CustomNarrationAsset> m_told = [];
    readonly List<CustomShowLabelAsset> m_labels = [];

    public override StageWriter Timeline(string timeline, string owner)
    {
        m_owners[timeline] = owner;
        return this;
    }

    public override StageWriter Role(string timeline, Role role) =>
        Track(new CustomRoleTrack
        {
            Name = timeline, Clips = [new() { Duration = seconds, behaviour = new() { role = role } }]
        }, m_owners[timeline]);

    public override StageWriter State(string timeline, double from, double to, string state, string below) =>
        throw new InvalidDataException($"{name}: timelines have no machinery such as {timeline}; make it a sequence");

    public override StageWriter Sound(double from, double to, int id, bool ends, double start = 0) =>
        Clip(m_sounds, from, to,
            new() { behaviour = new() { data = new() { seId = id, isFinish = ends, startTime = (float)start } } });

    public override StageWriter Voice(double from, double to, int id) => Clip(m_voices, from, to,
        new() { behaviour = new() { data = new() { seId = id, isFinish = false } } });

    public override StageWriter Says(double from, double to, int slot, int message, FMessageType type, Vector2 at,
        string other = "") => Clip(m_words, from, to, new()
        {
            behaviour = new()
            {
                data = new()
                {
                    target = slot > 0
                        ? (CustomMessageCommentBehaviour.MsgOwner)(slot - 1)
                        : CustomMessageCommentBehaviour.MsgOwner.Other,
                    otherPath = other, messageId = message, type = (CustomMessageCommentBehaviour.MsgType)type,
                    fontSize = 20,
                    action = CustomMessageCommentBehaviour.MsgAction.In_Out, localPos = at,
                },
            },
        });

    public override StageWriter Mark(double from, double to, int slot, int sign) => Clip(m_marks, from, to, new()
    {
        behaviour = new()
        {
            data = new()
            {
                target = (CustomEmotionIconBehaviour.IconOwner)(slot - 1),
                type = (CustomEmotionIconBehaviour.IconType)(sign - 1)
            },
        },
    });

    public override StageWriter Tells(double from, double to, int text) => Clip(m_told, from, to,
        new() { behaviour = new() { data = new() { narrationId = text } } });

    public override StageWriter Label(double from, double to, int kind, int text, string on, int width) =>
        Clip(m_labels, from, to,
            new() { behaviour = new() { path = on, data = new() { labelId = kind, textId = text, width = width } } });

    public string ToJson()
    {
        if (m_sounds.Count > 0) Track(new CustomCueSoundTrack { Clips = [.. m_sounds] }, "");
        if (m_voices.Count > 0) Track(new CustomCueVoiceTrack { Clips = [.. m_voices] }, "");
        if (m_words.Count > 0) Track(new CustomMessageCommentTrack { Clips = [.. m_words] }, "");
        if (m_marks.Count > 0) Track(new CustomEmotionIconTrack { Clips = [.. m_marks] }, "");
        if (m_told.Count > 0) Track(new CustomNarrationTrack { Clips = [.. m_told] }, "");
        if (m_labels.Count > 0) Track(new CustomShowLabelTrack { Clips = [.. m_labels] }, "");
        return JsonSerializer.Serialize(new TimelineCustomAsset
        {
            Name = name, Duration = seconds, Tracks = [.. m_tracks], m_paths = m_paths
        }, AssetLibrary.Json);
    }

    TimelineWriter Track(TimelineTrack track, string owner)
    {
        m_tracks.Add(track);
        m_paths.Add(owner);
        return this;
    }

    TimelineWriter Clip<T>(List<T> clips, double from, double to, T clip) where T : TimelineClip
    {
        (clip.Start, clip.Duration) = (from, Math.Max(to - from, 0.1));
        clips.Add(clip);
        return this;
    }
}
