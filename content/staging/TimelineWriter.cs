/*
 * Collects what one timeline plays and turns it into the JSON of a timeline asset. A role becomes
 * a finished track at once, while sounds, voices, messages, icons, narrations and labels gather in
 * a list per kind, filled through AddClip, and become one track per kind in ToJson. The tracks and
 * their owner paths are two lists that belong together by index, and AddTrack is where both grow.
 * Owners must be registered with AddTimeline before AddRole asks for them, and ToJson belongs at
 * the end, once, since it adds its tracks to these same lists.
 */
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
    /// <summary>
    /// Owner path by timeline name. AddRole looks its figure or thing up here and throws if
    /// AddTimeline has not been called with the same name.
    /// </summary>
    readonly Dictionary<string, string> m_ownerPaths = [];
    readonly List<TimelineTrack> m_tracks = [];
    readonly List<string> m_paths = [];
    readonly List<CustomCueSoundAsset> m_sounds = [];
    readonly List<CustomCueVoiceAsset> m_voices = [];
    readonly List<CustomMessageCommentAsset> m_messages = [];
    readonly List<CustomEmotionIconAsset> m_emotionIcons = [];
    readonly List<CustomNarrationAsset> m_narrations = [];
    readonly List<CustomShowLabelAsset> m_labels = [];

    public override StageWriter AddTimeline(string timeline, string owner)
    {
        // A second call with the same name replaces the owner, but only for roles added later;
        // tracks already made keep the path they got.
        m_ownerPaths[timeline] = owner;
        return this;
    }

    /// <summary>
    /// The role's single clip lasts as long as the whole timeline. It is made here and not by
    /// AddClip, so the minimum duration there doesn't apply.
    /// </summary>
    public override StageWriter AddRole(string figureOrThing, Role role) =>
        AddTrack(new CustomRoleTrack
        {
            Name = figureOrThing, Clips = [new() { Duration = seconds, behaviour = new() { role = role } }]
        }, m_ownerPaths[figureOrThing]);

    /// <summary>
    /// Fails loudly instead of skipping the state, so that a scene which needs one can't be written
    /// without it.
    /// </summary>
    public override StageWriter AddState(string timelineName, double startTime, double endTime, string state,
        string childName) =>
        throw new InvalidDataException(
            $"{name}: outings have no light, curtain or row A, so no {timelineName}");

    public override StageWriter AddSound(double startTime, double endTime, int id, bool stopsAtEnd,
        double soundStart = 0) =>
        AddClip(m_sounds, startTime, endTime,
            new()
            {
                behaviour = new() { data = new() { seId = id, isFinish = stopsAtEnd, startTime = (float)soundStart } }
            });

    public override StageWriter AddVoice(double startTime, double endTime, int id) =>
        AddClip(m_voices, startTime, endTime,
        new() { behaviour = new() { data = new() { seId = id, isFinish = false } } });

    /// <summary>
    /// Speakers count from 1 and the enum from 0, so speaker 3 becomes the owner with value 2; 0 or
    /// less means Other. The message type is cast by its number, so both enums must keep the same
    /// values in the same order.
    /// </summary>
    public override StageWriter AddMessage(double startTime, double endTime, int speakerNumber, int messageNumber,
        FMessageType type, Vector2 balloonTip, string otherSpeaker = "") =>
        AddClip(m_messages, startTime, endTime, new()
        {
            behaviour = new()
            {
                data = new()
                {
                    target = speakerNumber > 0
                        ? (CustomMessageCommentBehaviour.MsgOwner)(speakerNumber - 1)
                        : CustomMessageCommentBehaviour.MsgOwner.Other,
                    otherPath = otherSpeaker, messageId = messageNumber,
                    type = (CustomMessageCommentBehaviour.MsgType)type,
                    fontSize = 20,
                    action = CustomMessageCommentBehaviour.MsgAction.In_Out, localPos = balloonTip,
                },
            },
        });

    /// <summary>
    /// Speaker and icon both count from 1 here and from 0 in the enums: speaker 2 with icon 5
    /// becomes the values 1 and 4. Unlike in AddMessage, no number stands for another speaker.
    /// </summary>
    public override StageWriter AddEmotionIcon(double startTime, double endTime, int speakerNumber, int iconNumber) =>
        AddClip(m_emotionIcons, startTime, endTime, new()
    {
        behaviour = new()
        {
            data = new()
            {
                target = (CustomEmotionIconBehaviour.IconOwner)(speakerNumber - 1),
                type = (CustomEmotionIconBehaviour.IconType)(iconNumber - 1)
            },
        },
    });

    public override StageWriter AddNarration(double startTime, double endTime, int textNumber) =>
        AddClip(m_narrations, startTime, endTime,
        new() { behaviour = new() { data = new() { narrationId = textNumber } } });

    public override StageWriter AddLabel(double startTime, double endTime, int labelKind, int textNumber,
        string holderPath, int width) =>
        AddClip(m_labels, startTime, endTime, new()
        {
            behaviour = new()
            {
                path = holderPath, data = new() { labelId = labelKind, textId = textNumber, width = width }
            },
        });

    public string ToJson()
    {
        // Role tracks are already in the list, so these follow them in this fixed order. A kind
        // without clips gets no track.
        if (m_sounds.Count > 0) AddTrack(new CustomCueSoundTrack { Clips = [.. m_sounds] }, owner: "");
        if (m_voices.Count > 0) AddTrack(new CustomCueVoiceTrack { Clips = [.. m_voices] }, owner: "");
        if (m_messages.Count > 0) AddTrack(new CustomMessageCommentTrack { Clips = [.. m_messages] }, owner: "");
        if (m_emotionIcons.Count > 0) AddTrack(new CustomEmotionIconTrack { Clips = [.. m_emotionIcons] }, owner: "");
        if (m_narrations.Count > 0) AddTrack(new CustomNarrationTrack { Clips = [.. m_narrations] }, owner: "");
        if (m_labels.Count > 0) AddTrack(new CustomShowLabelTrack { Clips = [.. m_labels] }, owner: "");
        return JsonSerializer.Serialize(new TimelineCustomAsset
        {
            Name = name, Duration = seconds, Tracks = [.. m_tracks], m_paths = m_paths
        }, AssetLibrary.Json);
    }

    /// <summary>
    /// Adds to both lists in one step; a track added without its path would shift the owners of all
    /// tracks after it.
    /// </summary>
    TimelineWriter AddTrack(TimelineTrack track, string owner)
    {
        m_tracks.Add(track);
        m_paths.Add(owner);
        return this;
    }

    /// <summary>
    /// Sets the clip's times before storing it. From 2 to 5 gives a duration of 3; an end equal to
    /// the start, or before it, gives 0.1, so no clip is empty or negative.
    /// </summary>
    TimelineWriter AddClip<T>(List<T> clips, double startTime, double endTime, T clip) where T : TimelineClip
    {
        (clip.Start, clip.Duration) = (startTime, Math.Max(endTime - startTime, 0.1));
        clips.Add(clip);
        return this;
    }
}
