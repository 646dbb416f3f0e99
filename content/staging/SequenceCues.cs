using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>
/// Tells a writer all that happens in a sequence: first what its roles do, then cue by cue what happens around them.
/// Seconds count from its beginning.
/// </summary>
sealed class SequenceCues(StageWriter writer, SceneVocabulary vocabulary,
    StagedSequence sequence, SceneTexts texts, SceneSounds sounds)
{
    /// <summary>For how many seconds after a talk upright windows may still show only those who spoke.</summary>
    const double TalkFocusSeconds = 2;

    /// <summary>The size of people who sit on somebody's head, and that of people whose place isn't known.</summary>
    const double RiderSize = .35, UsualSize = .62;

    /// <summary>Where row A's balloons end, from the middle of the stage: at the left, where nobody stands.</summary>
    static readonly Vector2 s_rowABalloonTip = new(-400, -262);

    readonly StagedScene m_scene = sequence.Scene;
    readonly double m_duration = sequence.EndTime - sequence.StartTime;
    readonly List<StageCue> m_cues = CuesOf(sequence);
    readonly List<Role.Way> m_viewMoves = [], m_groundMoves = [];

    public void Write()
    {
        if (sequence.AnimatedRoles.Count > 0) WriteRoles();
        foreach (var cue in m_cues)
            Write(cue, until: Math.Min(m_duration, cue.Time + (cue.Duration > 0 ? cue.Duration : 1)));
        // A play has a sequence without roles for the stage. Developers see everything in a single sequence.
        bool movesMachinery = sequence.AnimatedRoles.Count == 0 || sequence.Path.StartsWith("Staging/");
        if (m_scene.Kind.IsTheatrePlay && movesMachinery) WritePerformance();
        if (m_scene.Kind.HasVoices && sequence.AnimatedRoles.Count > 0)
            foreach (var (time, voice) in new StageVoices(vocabulary.Folder).FindVoices(m_cues, SpeakerNumberOf))
                writer.AddVoice(time, m_duration, voice);
        if (m_viewMoves.Count > 0)
            writer.AddTimeline("View", SequenceTemplates.ViewName).AddRole("View", new()
            {
                Ways = [.. m_viewMoves],
                // Upright windows find the middle by themselves, so they take only the size of the view.
                UprightWays = [.. m_viewMoves.Select(static move => move with
                {
                    From = KeepOnlySize(move.From), To = KeepOnlySize(move.To)
                })],
            });
        if (m_groundMoves.Count > 0)
            writer.AddTimeline("Ground", SequenceTemplates.GroundName)
                .AddRole("Ground", new() { Ways = [.. m_groundMoves] });

        static Vector4 KeepOnlySize(Vector4 view) => view with { X = 0, Y = 0 };
    }

    static List<StageCue> CuesOf(StagedSequence sequence) =>
        [.. from timedPart in sequence.Parts
            let partIndex = sequence.Scene.Parts.IndexOf(timedPart.Part)
            from cue in sequence.Scene.Cues
            where cue.PartIndex == partIndex && (sequence.CueFilter?.Invoke(cue) ?? true)
            let time = cue.Time - timedPart.Part.StartTime + timedPart.At - sequence.StartTime
            where time >= 0
            orderby time
            select cue with { Time = time }];

    void WriteRoles()
    {
        var rehearsal = new Rehearsal(vocabulary, m_scene, sequence.Parts, sequence.ContinuesPreviousSequence);
        foreach (var animatedRole in sequence.AnimatedRoles)
            writer.AddTimeline(animatedRole.Role, animatedRole.OwnerPath);
        // Players come in such an order that a figure moves before what it holds.
        foreach (var animatedRole in sequence.AnimatedRoles)
            writer.AddRole(animatedRole.Role, rehearsal.CreateRole(animatedRole.Role,
                sequence.StartTime, sequence.EndTime, animatedRole.ParentFrame));
        // A thing may be held by a figure that another sequence moves. The game finds that figure through an empty
        // timeline.
        foreach (string holder in rehearsal.Holders.Except(sequence.AnimatedRoles.Select(static one => one.Role)))
            if (SequenceList.FindFigurePath(m_scene, holder) is { } path) writer.AddTimeline(holder, path);
    }

    void Write(StageCue cue, double until)
    {
        switch (cue.Who)
        {
            case "view": MoveView(cue); break;
            case "ground": MoveGround(cue); break;
            case "sound" or "music": WriteSound(cue); break;
            case "voice":
                writer.AddVoice(cue.Time, m_duration, int.Parse(cue.Action));
                break;
            case "tell": writer.AddNarration(cue.Time, until, texts.Narrations.IndexOf(cue.Text) + 1); break;
            case "sign": HangSign(cue, until); break;
            case "light" or "curtain" or "rowA": MoveMachinery(cue, until); break;
            default: WriteAct(cue, until); break;
        }
    }

    void MoveView(StageCue cue)
    {
        var (x, y, size) = ((float)cue.Destination!.X, (float)cue.Destination.Y, (float)cue.Destination.Size);
        var currentView = m_viewMoves is [.., var lastMove] ? lastMove.To : default;
        // To look at a place, the view moves the whole scene the other way.
        var nextView = new Vector4(-x * size, -y * size, 0, size);
        m_viewMoves.Add(CreateMove(cue, currentView, nextView));
    }

    void MoveGround(StageCue cue)
    {
        var startPosition = new Vector4(0, 0, 0, w: 1); // w is the size
        var position = m_groundMoves is [.., var lastMove] ? lastMove.To : startPosition;
        var nextPosition = position with { X = position.X + (float)cue.Destination!.X };
        m_groundMoves.Add(CreateMove(cue, position, nextPosition));
    }

    /// <summary>The height of a way that is straight.</summary>
    const float NoArc = 0;

    static Role.Way CreateMove(StageCue cue, Vector4 from, Vector4 to) =>
        new(Begins: (float)cue.Time, Ends: (float)(cue.Time + cue.Duration), from, to, NoArc);

    void WriteSound(StageCue cue)
    {
        if (cue.Action.EndsWith("off", StringComparison.Ordinal)
            || sounds.FindNumber(cue.Action) is not (> 0 and var id))
            return;
        bool isMusic = cue.Who == "music";
        // A sound that goes on is ended by its own "off", and a song by the next one.
        var endCue = m_cues.Find(other => other.Who == cue.Who && other.Time > cue.Time
            && (isMusic || other.Action == cue.Action + " off"));
        // A song may begin at one of its sections.
        string[] songAndSection = cue.Action.Split(' ');
        double start = isMusic
            ? vocabulary.SongBook.StartOf(songAndSection[0], songAndSection.ElementAtOrDefault(1) ?? "")
            : 0;
        writer.AddSound(cue.Time, endCue?.Time ?? m_duration, id, stopsAtEnd: isMusic || endCue != null, start);
    }

    void HangSign(StageCue cue, double until)
    {
        string markOrWearer = cue.Action["at ".Length..];
        string? wearerPath = FindFigurePath(markOrWearer);
        writer.AddLabel(cue.Time, until, wearerPath != null ? SceneTexts.PinnedLabel : SceneTexts.SignLabel,
            LabelOf(cue), wearerPath ?? SequenceTemplates.SignNameAt(markOrWearer), WidthOf(cue.Text));
        if (!m_scene.Kind.IsTheatrePlay) return;
        // Upright windows show all people when a sign comes and when it goes, because it is about all of them.
        int[] numbersOfAllRoles = [.. Enumerable.Range(1, m_scene.Roles.Length)];
        writer.KeepFiguresInView(cue.Time, numbersOfAllRoles);
        writer.KeepFiguresInView(until, numbersOfAllRoles);
    }

    /// <summary>Moves the light, the curtain or row A, and shows the curtain's title or what row A shouts.</summary>
    void MoveMachinery(StageCue cue, double until)
    {
        string rig = SequenceTemplates.RigPrefix + cue.Who;
        if (cue.Action != "") WriteRigState(cue, cue.Action.Split(' ')[0]);
        if (cue is { Who: "curtain", Text: not "" })
            writer.AddLabel(cue.Time, until, SceneTexts.TitleLabel, LabelOf(cue), rig);
        if (cue is { Who: "rowA", Text: not "" })
            writer.AddMessage(cue.Time, until, speakerNumber: 0, texts.MessageNumber(cue.Text), TypeOf(cue.Text),
                balloonTip: s_rowABalloonTip, otherSpeaker: rig);
    }

    /// <summary>Gives a piece of machinery a state, which lasts until its next one.</summary>
    void WriteRigState(StageCue cue, string state)
    {
        double until = m_cues.Find(other => other.Who == cue.Who && other.Time > cue.Time && other.Action != "")?.Time
            ?? m_duration;
        string rig = SequenceTemplates.RigPrefix + cue.Who,
            figure = m_scene.Rigs.GetValueOrDefault(cue.Who)?.Role ?? "";
        if (FindFigurePath(figure) != null) writer.AddState(figure, cue.Time, until, state, rig);
        else writer.AddTimeline(rig, rig).AddState(rig, cue.Time, until, state);
    }

    /// <summary>Writes people's words, name plates and marks. What people do is in their roles.</summary>
    void WriteAct(StageCue cue, double until)
    {
        switch (cue.Action)
        {
            case "state": WriteRigState(cue, cue.Text); break;
            case "says" when m_scene.OffstageVoices.ContainsKey(cue.Speakers[0]):
                writer.AddMessage(cue.Time, until, speakerNumber: 0, texts.MessageNumber(cue.Text), TypeOf(cue.Text),
                    balloonTip: default, SequenceTemplates.VoiceNameOf(cue.Speakers[0]));
                break;
            case "says":
                foreach (string speaker in cue.Speakers) Say(speaker, cue, until);
                break;
            case "name": ShowRoleName(cue, until); break;
            case "shows icon" when SpeakerNumberOf(cue.Who) is > 0 and var speakerNumber:
                int iconNumber = Array.IndexOf(SceneVocabulary.EmotionIcons, cue.Text) + 1;
                writer.AddEmotionIcon(cue.Time, until, speakerNumber, iconNumber);
                break;
        }
    }

    void Say(string speaker, StageCue cue, double until)
    {
        int speakerNumber = SpeakerNumberOf(speaker);
        const int notInSequence = 0;
        if (speakerNumber == notInSequence) return;
        var placingCue = FindPlacingCue(speaker, cue.Time, cue.PartIndex);
        var spot = placingCue?.Destination ?? m_scene.Spots.GetValueOrDefault(speaker);
        double speakerSize = placingCue?.Action == "rides" ? RiderSize : spot?.Size ?? UsualSize;
        // The words that actors bring along themselves are numbered by the speakers.
        int messageNumber = m_scene.Kind.HasWordsPerActor ? speakerNumber : texts.MessageNumber(cue.Text);
        writer.AddMessage(cue.Time, until, speakerNumber, messageNumber, TypeOf(cue.Text),
            balloonTip: new(0, (float)(FigureMeasures.Height * speakerSize)));
        int firstVoiceOfActor = speakerNumber * StageVoices.OwnVoicesPerActor + 1;
        if (m_scene.Kind.HasWordsPerActor) writer.AddVoice(cue.Time, m_duration, firstVoiceOfActor);
    }

    void ShowRoleName(StageCue cue, double until)
    {
        // A person who sits on another one's head shares that one's name plate.
        string figure = FindPlacingCue(cue.Who, cue.Time) is { Action: "rides", Text: var carrier } ? carrier : cue.Who;
        if (FindFigurePath(figure) is not { } figurePath) return;
        writer.AddLabel(cue.Time, until, SceneTexts.RoleLabel, LabelOf(cue), figurePath, WidthOf(cue.Text));
        bool comesSoonAfterTalk = m_cues.Exists(speech => speech.Action == "says" && speech.Time < cue.Time
            && speech.Time + speech.Duration + TalkFocusSeconds > cue.Time);
        if (comesSoonAfterTalk) writer.KeepFiguresInView(cue.Time, [SpeakerNumberOf(cue.Who)]);
    }

    /// <summary>Returns the cue that has put a person where they are: at a place, or on another one's head.</summary>
    StageCue? FindPlacingCue(string who, double time, int lastPartIndex = int.MaxValue) =>
        m_scene.Cues.LastOrDefault(cue => cue.Who == who && (cue.Destination != null || cue.Action == "rides")
            && cue.PartIndex <= lastPartIndex && cue.Time <= time + sequence.StartTime);

    /// <summary>Writes the clock of a performance, its beams of light, and the lines of its songs.</summary>
    void WritePerformance()
    {
        if (sequence.AnimatedRoles.Count == 0) writer.AddClock(m_scene.PlayClock.From, m_scene.PlayClock.To);
        foreach (var (startTime, to, who, darkensOthers) in Beams().Where(beam => IsInSequence(beam.From)))
            writer.AddLightBeams(startTime - sequence.StartTime, to - sequence.StartTime,
                [.. who.Select(one => Array.IndexOf(m_scene.Roles, one) + 1)], darkensOthers);
        var songs = new SceneSongs(vocabulary, m_scene);
        foreach (var line in songs.Lines.Where(line => IsInSequence(line.From)))
            writer.AddSongWords(line.From - sequence.StartTime,
                line.To - sequence.StartTime, songs.Words.IndexOf(line.Text) + 1);

        bool IsInSequence(double time) => time >= sequence.StartTime && time < sequence.EndTime;
    }

    /// <summary>
    /// Returns the beams of light. A beam is on the people who speak, until soon after their last word, unless the
    /// light shows the whole stage.
    /// </summary>
    IEnumerable<(double From, double To, string[] Who, bool DarkensOthers)> Beams()
    {
        const double maxPause = 1.2;
        var lightCues = m_scene.Cues.Where(static cue => cue.Who == "light").ToList();
        var speeches = m_scene.Cues.Where(static cue => cue.Action == "says").OrderBy(static cue => cue.Time).ToList();
        for (int i = 0; i < speeches.Count; i++)
        {
            double speechEnd = speeches[i].Time + speeches[i].Duration,
                nextStart = i + 1 < speeches.Count ? speeches[i + 1].Time : speechEnd;
            string[] who = [.. speeches[i].Speakers.Intersect(m_scene.Roles)];
            string? light = lightCues.FindLast(cue => cue.Time <= speeches[i].Time)?.Action;
            bool followsSpeakers = light is null or "follow" or "dusk" or "night";
            if (who.Length == 0 || !followsSpeakers) continue;
            bool isSoonFollowed = nextStart < speechEnd + maxPause;
            double beamEnd = isSoonFollowed ? Math.Max(nextStart, speeches[i].Time + 0.1) : speechEnd;
            yield return (speeches[i].Time, beamEnd, who, DarkensOthers: false);
        }
        foreach (var lightCue in lightCues.Where(static cue =>
            cue.Action.StartsWith("only ", StringComparison.Ordinal)))
        {
            string onlyRole = lightCue.Action["only ".Length..];
            double beamEnd = lightCues.Find(other => other.Time > lightCue.Time)?.Time ?? m_scene.Seconds;
            yield return (lightCue.Time, beamEnd, [onlyRole], DarkensOthers: true);
        }
    }

    string? FindFigurePath(string who) =>
        sequence.AnimatedRoles.FirstOrDefault(animatedRole => animatedRole.Role == who)?.OwnerPath;
    int SpeakerNumberOf(string who) => sequence.SpeakersByNumber.ToList().IndexOf(who) + 1;
    int LabelOf(StageCue cue) => texts.Labels.IndexOf(cue.Text) + 1;

    /// <summary>Returns the balloon of a text: thoughts are in brackets, and shouts in capitals.</summary>
    static FMessageType TypeOf(string text)
    {
        if (SceneTexts.IsThought(text)) return FMessageType.Ballon_Inner;
        bool isShout = text.Any(char.IsLetter) && text == text.ToUpperInvariant();
        return isShout ? FMessageType.Ballon_Shout : FMessageType.Ballon_Default;
    }

    /// <summary>Returns the width of a sign or a name plate.</summary>
    static int WidthOf(string text)
    {
        const int margins = 36, letterWidth = 11;
        return margins + letterWidth * text.Length;
    }
}
