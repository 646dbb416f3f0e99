/*
 * Plays the staged scenes step by step and checks what stands on the stage, and reads faulty
 * scenes to check the messages about them. The vocabulary and the parsed scenes are static and
 * shared by the tests. A typical test opens a play, for a single part through OpenPlay, starts its
 * sequence, steps until it is finished and disposes the play. GetPose turns a stage into a flat
 * list, and AssertSame compares two such lists. FaultsOf writes a text into a temporary file and
 * returns what StagedScene finds wrong in it.
 */
using System.Numerics;
using System.Text.Json;
using Quorel.Content.Staging;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Engine.Assets;
using Quorel.Engine.Reels;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Events;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Tests.Content;

/// <summary>
/// Tests of one xUnit collection don't run at the same time. These look up figures through the
/// static Scene.Current, which a test beside them could change.
/// </summary>
[Collection("scene")]
public sealed class StagingTests
{
    /// <summary>
    /// Must stay above s_scenes, as static fields are set in the order of their text and the scenes
    /// are read with this vocabulary.
    /// </summary>
    static readonly SceneVocabulary s_company = new(ProjectFolder.Content);
    static readonly List<StagedScene> s_scenes = [.. StagedScene.All(s_company)];

    /// <summary>
    /// The cases carry names instead of scenes, so they can be shown one by one. OpenPlay finds the
    /// scene again by the same "folder/name".
    /// </summary>
    public static TheoryData<string> Scenes => [.. s_scenes.Select(static scene => $"{scene.Folder}/{scene.Name}")];

    /// <summary>
    /// Plays one part alone, without the parts before it. The picture is tiny because these tests
    /// look at the objects, not at pixels. The caller has to dispose the play.
    /// </summary>
    static StagedPlay OpenPlay(string name, int part)
    {
        var scene = s_scenes.Find(scene => $"{scene.Folder}/{scene.Name}" == name)!;
        return new(s_company, "", SequenceList.JoinParts(scene, [scene.Parts[part]]), [], size: (8, 8));
    }

    /// <summary>
    /// Returns everything on the stage with its sprite, place, turn and size. Signs over heads, seats and beams of
    /// light are left out, as they move by themselves.
    /// </summary>
    static List<(string NameAndSprite, Vector3 Place, float Turn, float Size)> GetPose(SceneObject stage)
    {
        var pose = new List<(string, Vector3, float, float)>();
        Add(stage);
        return pose;

        // Goes down the tree, a parent before its children and children by name, so that two
        // stages with the same objects give the same order however the objects were added.
        void Add(SceneObject sceneObject)
        {
            bool movesByItself = sceneObject.Name is "Scenery" or "Beam1" or "Beam2" or "linkEmoObj"
                || sceneObject.Name.StartsWith("Seat") || sceneObject.Get<ShowLabelScript>() != null;
            // Leaving here also leaves out whatever hangs below the object.
            if (!sceneObject.Active || movesByItself) return;
            pose.Add(($"{sceneObject.Name} {sceneObject.Get<Sprite>()?.Name}", sceneObject.Position,
                sceneObject.RotationDegrees.Z, sceneObject.Scale.X));
            foreach (var child in sceneObject.Children.OrderBy(static child => child.Name, StringComparer.Ordinal))
                Add(child);
        }
    }

    static void AssertSame(List<(string NameAndSprite, Vector3 Place, float Turn, float Size)> expectedPose,
        List<(string NameAndSprite, Vector3 Place, float Turn, float Size)> actualPose)
    {
        // The names are compared first because Zip stops at the end of the shorter list and would
        // hide a missing or additional object.
        Assert.Equal(expectedPose.Select(static thing => thing.NameAndSprite),
            actualPose.Select(static thing => thing.NameAndSprite));
        foreach (var (expected, actual) in expectedPose.Zip(actualPose))
        {
            float distance = Vector3.Distance(expected.Place, actual.Place);
            // Turns are compared around the circle: 359.8 and 0.1 degrees differ by 359.7, whose
            // remainder is -0.3, so they count as the same.
            float turnDifference = MathF.Abs(MathF.IEEERemainder(expected.Turn - actual.Turn, 360));
            float sizeDifference = MathF.Abs(expected.Size - actual.Size);
            bool isSame = distance < 0.5f && turnDifference < 0.5f && sizeDifference < 0.01f;
            Assert.True(isSame, $"{expected} is {actual}");
        }
    }

    [Theory, MemberData(nameof(Scenes))]
    public void Whoever_jumps_finds_the_stage_as_whoever_watches(string scene)
    {
        const int stepsPerPose = 12;
        // The keys are times in milliseconds, so the second play can be brought to the same
        // moment.
        var watched = new Dictionary<int, List<(string NameAndSprite, Vector3 Place, float Turn, float Size)>>();
        using (var play = OpenPlay(scene, part: 0))
        {
            play.Sequence.Play();
            for (int i = 0; !play.Sequence.IsFinished; i++)
            {
                // Every seventh step is about three times as long, so the poses must not depend on
                // even steps.
                const double usualStep = 0.1, longStep = 0.31;
                play.Step(i % 7 == 0 ? longStep : usualStep);
                // The last step is noted too, whatever its number, so the end of the scene is
                // compared as well.
                if (i % stepsPerPose == 0 || play.Sequence.IsFinished)
                    watched[(int)Math.Round(play.Sequence.Time * 1000)] = GetPose(play.Stage);
            }
        }
        using var jumpingPlay = OpenPlay(scene, part: 0);
        // Going from the end to the beginning makes each jump lead back in time, where something
        // left over from a later moment would show.
        foreach (var (time, pose) in watched.Reverse())
        {
            // A sequence can only begin at a whole frame. From there it is played up to the time of the pose.
            int lastFrameBefore = time * StageWriter.FramesPerSecond / 1000;
            jumpingPlay.Sequence.Stop();
            jumpingPlay.Sequence.Play(lastFrameBefore);
            // The noted time was rounded to milliseconds and may lie just before the frame, so a
            // negative rest becomes 0.
            jumpingPlay.Step(Math.Max(0, time / 1000d - jumpingPlay.Sequence.Time));
            AssertSame(pose, GetPose(jumpingPlay.Stage));
        }
    }

    [Fact]
    public void Who_passes_others_of_their_row_stays_before_or_behind_them()
    {
        using var play = OpenPlay("plays/play-1", part: 1);
        // Holds the last two places of each figure, because one earlier place isn't enough to tell
        // walking along a row from leaving it.
        var positions = new Dictionary<SceneObject, (Vector3 SecondLast, Vector3 Last)>();
        int stepCount = 0;
        play.Sequence.Play();
        while (!play.Sequence.IsFinished)
        {
            play.Step();
            foreach (var figure in play.Stage.FindAll<CharactorSdScript>(includesInactive: false))
            {
                var place = figure.Object.Position;
                var (secondLastPlace, lastPlace) = positions.GetValueOrDefault(figure.Object);
                // In the first step towards another row a figure's height is still the same, so three heights count.
                bool staysInRow = secondLastPlace.Y == lastPlace.Y && lastPlace.Y == place.Y;
                // The figure moved sideways at an unchanged height, so it walks within its row.
                // Its depth must then stay exactly the same, or it could change sides with a
                // figure that it passes.
                if (staysInRow && secondLastPlace.X != lastPlace.X)
                {
                    Assert.Equal(secondLastPlace.Z, lastPlace.Z);
                    stepCount++;
                }
                positions[figure.Object] = (lastPlace, place);
            }
        }
        // Without enough walking seen, the comparison above would hardly have run and the test
        // would pass for nothing.
        Assert.True(stepCount > 100);
    }

    [Fact]
    public void Nobody_stays_startled()
    {
        var scene = s_scenes.Find(static scene => scene.Name == "play-1")!;
        // The parts are set at their own start times, so the times of the looks below can be
        // compared with the times of the scene.
        var rehearsal = new Rehearsal(s_company, scene, [.. scene.Parts.Select(static part => (part, part.StartTime))]);
        // Looks that begin in the last seconds before the final pose aren't judged, so a scene may
        // end on a startled face.
        const float endingSeconds = 8;
        // If the face were renamed, this would be -1, no look would match, and the check for an
        // empty list would fail.
        int startledFace = Array.IndexOf(Puppet.FaceNames, "surprised");
        // How long a face lasts is the time to the next look of the same role: looks at 10 and 14
        // give 4 seconds. The last look has no follower and makes no pair.
        const float maxStartledSeconds = 5.01f;
        var startledLooks = scene.Roles
            .Select(role => rehearsal.CreateRole(role, startTime: 0, endTime: scene.Seconds, ParentFrame.Stage).Looks)
            .SelectMany(static looks => looks.Zip(looks.Skip(1), (face, nextFace) => (face, nextFace)))
            .Where(pair => pair.face.Face == startledFace && pair.face.At < scene.FinalPoseTime - endingSeconds)
            .ToList();
        // Assert.All passes on an empty list, so there must be something to check.
        Assert.NotEmpty(startledLooks);
        Assert.All(startledLooks,
            static pair => Assert.InRange(pair.nextFace.At - pair.face.At, 0, maxStartledSeconds));
    }

    /// <summary>
    /// Gives two cases, one wide and one upright, for a scene that has voices and at least one cue
    /// with words. The test finds the scene by its name alone, without the folder.
    /// </summary>
    public static TheoryData<string, bool> Talks
    {
        get
        {
            var talks = new TheoryData<string, bool>();
            foreach (var scene in s_scenes.Where(static scene => scene.Kind.HasVoices
                && scene.Cues.Exists(static cue => cue.Action == "says")))
                foreach (bool isUpright in (bool[])[false, true]) talks.Add(scene.Name, isUpright);
            return talks;
        }
    }

    /// <summary>
    /// The test looks at the stage ten times a second. A figure that only runs past may be covered by a speech balloon.
    /// </summary>
    [Theory, MemberData(nameof(Talks))]
    public void Words_can_be_read_and_hide_no_face(string name, bool isUpright)
    {
        // A nose that moved less than this since the last look, three steps before, belongs to a
        // figure at rest.
        const float maxDistanceAtRest = 12;
        // Counts looks, not steps of the play, so 5 of them are about half a second.
        const int maxFramesCutOff = 5;
        const float farthestNoseInWindow = 515;
        const float halfViewWidth = 569;
        var scene = s_scenes.Find(scene => scene.Name == name)!;
        // The two sizes have their sides swapped. All parts are joined, so the scene is played as
        // a whole.
        using var play = new StagedPlay(s_company, "",
            SequenceList.JoinParts(scene, scene.Parts), [], size: isUpright ? (240, 426) : (426, 240));
        // Faults are gathered over the whole scene and shown together, so one run tells an author
        // all the places to mend.
        var faults = new List<string>();
        // Heights count from the middle of the window, so half of its height is the upper edge.
        float topY = Scene.Current.Root.FindFirst<UiRoot>()!.ActiveHeight / 2;
        var lastNosePositions = new Dictionary<SceneObject, Vector2>();
        var framesCutOff = new Dictionary<SceneObject, int>();
        var messageManager = Scene.Current.Root.FindFirst<ReelMessageManager>()!;
        var curtain = play.Stage.FindByPath("Rig_curtain");
        play.Sequence.Play();
        while (!play.Sequence.IsFinished)
        {
            for (int i = 0; i < 3; i++) play.Step();
            // A balloon counts only once it has opened fully, as its paper doesn't have its final
            // size before that.
            var balloons = Scene.Current.Root.FindAll<BalloonScript>()
                .Where(static balloon => balloon.Object.ActiveInScene
                    && balloon.ctrlBalloonAnimator is { State: "In", Progress: >= 1 })
                .Select(balloon => (balloon.ctrlBalloonUILabel.Text, Paper: GetPaperArea(balloon))).ToList();
            // The curtain may be missing in a scene, and then no title is looked for.
            bool showsTitle = curtain?.FindFirst<ShowLabelScript>() is { m_all.State: "In" };
            if (showsTitle && MathF.Abs(curtain!.ScenePosition.X) > 0.01f)
                faults.Add($"{play.Sequence.Time:0.0} the title stands aside");
            var puppets = Scene.Current.Root.FindAll<Puppet>()
                .Where(static puppet => puppet.Object.ActiveInScene).ToList();
            foreach (var puppet in puppets)
            {
                // The nose goes from the space of the head to the scene and from there to the
                // space of the stage's parent. GetPaperArea uses the same space, so the two can be
                // compared.
                var nosePosition = play.Stage.Parent!.FromScenePoint(
                    puppet.Head.ToScenePoint(new(0, FigureMeasures.NoseHeight, 0)));
                var nose = new Vector2(nosePosition.X, nosePosition.Y);
                // A figure seen for the first time has no earlier place and doesn't count as at
                // rest.
                bool isAtRest = lastNosePositions.TryGetValue(puppet.Object, out var lastPosition)
                    && Vector2.Distance(nose, lastPosition) < maxDistanceAtRest;
                // Stored before moving figures are passed over, or a figure that stops would be
                // measured against an old place.
                lastNosePositions[puppet.Object] = nose;
                if (!isAtRest) continue;
                if (balloons.Find(balloon => balloon.Paper.Contains(nose)) is { Text: { } coveringText })
                    faults.Add($"{play.Sequence.Time:0.0} \"{coveringText}\" covers the face of {NameOf(puppet)}");
                bool isSpeaking = messageManager.IsSpeaking(puppet.Object.FindAbove<CharactorSdScript>()!.Object);
                // A figure that walks onto the stage may already speak at the window's edge, for a few frames.
                framesCutOff[puppet.Object] = isSpeaking && MathF.Abs(nose.X) > farthestNoseInWindow
                    ? framesCutOff.GetValueOrDefault(puppet.Object) + 1
                    : 0;
                // Equality reports a long cut once, at the fifth look. A look at rest in which the
                // figure is silent or far enough inside sets the count back to 0.
                if (framesCutOff[puppet.Object] == maxFramesCutOff)
                    faults.Add($"{play.Sequence.Time:0.0} {NameOf(puppet)}, who speaks, is cut by the window's edge");
                if (isSpeaking && puppets.Find(otherPuppet => Hides(otherPuppet, puppet)) is { } coveringPuppet)
                    faults.Add($"{play.Sequence.Time:0.0} {NameOf(coveringPuppet)} "
                        + $"stands before {NameOf(puppet)}, who speaks");
            }
            foreach (var (text, paper) in balloons)
            {
                // The middle of the window is 0, so a paper has to stay between minus and plus
                // half the width.
                bool fitsWidth = paper.X >= -halfViewWidth && paper.X + paper.Width <= halfViewWidth;
                if (!fitsWidth || paper.Top > topY)
                    faults.Add($"{play.Sequence.Time:0.0} \"{text}\" is cut: {paper}");
                // Comparing by text reports a pair only from one side and never sets a balloon
                // against itself. An overlap of up to 4 in width or height is let pass.
                foreach (var otherBalloon in balloons)
                    if (string.CompareOrdinal(text, otherBalloon.Text) < 0
                        && paper.Intersect(otherBalloon.Paper) is { Width: > 4, Height: > 4 })
                        faults.Add($"{play.Sequence.Time:0.0} \"{text}\" lies on \"{otherBalloon.Text}\": "
                            + $"{paper}, {otherBalloon.Paper}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        static string NameOf(Puppet puppet) => puppet.Object.FindAbove<CharactorSdScript>()!.Object.Name;

        // Of two figures at the same distance the one with the later name lies in front.
        bool Hides(Puppet frontPuppet, Puppet backPuppet)
        {
            if (frontPuppet == backPuppet) return false;
            // A smaller Z is nearer: with the back figure at 5 and the front one at 3 the
            // difference is 2, so the front one can hide it.
            float depthDifference = backPuppet.Figure.ScenePosition.Z - frontPuppet.Figure.ScenePosition.Z;
            bool hasEarlierName = string.CompareOrdinal(NameOf(frontPuppet), NameOf(backPuppet)) < 0;
            bool isBehind = depthDifference < 0 || depthDifference == 0 && hasEarlierName;
            if (isBehind) return false;
            var noseInScene = backPuppet.Head.ToScenePoint(new(0, FigureMeasures.NoseHeight, 0));
            // In the space of the front head, its turn and size are already taken into account, so
            // one fixed box does for all figures.
            var noseBehindHead = frontPuppet.Head.FromScenePoint(noseInScene);
            // The box is 170 wide around the middle of the head and begins at the head's own
            // origin, not below it.
            const float halfHeadWidth = 85, headHeight = 180;
            return MathF.Abs(noseBehindHead.X) < halfHeadWidth && noseBehindHead.Y is > 0 and < headHeight;
        }

        // Gives the paper in the space of the stage's parent. Its position is the middle of the
        // lower edge, so half the scaled width is taken off for the left side, while the height
        // goes up from there.
        Quorel.Engine.Drawing.Area GetPaperArea(BalloonScript balloon)
        {
            var footPosition = play.Stage.Parent!.FromScenePoint(balloon.ctrlBalloonBaseUISprite.Object.ScenePosition);
            var paper = balloon.ctrlBalloonBaseUISprite;
            float scale = balloon.Object.Scale.X;
            float width = paper.Width * scale;
            return new(footPosition.X - width / 2, footPosition.Y, width, paper.Height * scale);
        }
    }

    [Fact]
    public void Whoever_was_carried_gets_up_where_they_lay()
    {
        // The farthest that a head may move in one step. A figure put down in one place and shown
        // in another would leap farther.
        const float maxStep = 120;
        const float firstSecond = 24, lastSecond = 28;
        using var play = OpenPlay("plays/play-1", part: 0);
        var head = Scene.Current.Root.FindNamed("SdChr06")!.FindFirst<Puppet>()!.Head;
        // Brings the play to the first second by asking for a picture, which itself isn't needed.
        play.PictureAt(firstSecond).Dispose();
        // The last position is taken anew after each step, so a distance always spans exactly one
        // step.
        for (var lastPosition = head.ScenePosition; play.Sequence.Time < lastSecond; lastPosition = head.ScenePosition)
        {
            play.Step();
            // Both points are turned into the space of the stage, in which the limit is meant.
            float distance = Vector3.Distance(play.Stage.FromScenePoint(lastPosition),
                play.Stage.FromScenePoint(head.ScenePosition));
            Assert.True(distance < maxStep, $"the head moves by {distance:0} at {play.Sequence.Time:0.00} s");
        }
    }

    [Fact]
    public void In_every_play_the_light_is_on_whoever_speaks()
    {
        foreach (var scene in s_scenes.Where(static scene => scene.Kind.IsTheatrePlay))
        {
            var sequences = SequenceList.JoinParts(scene, scene.Parts);
            const int pictureSize = 8; // only the light counts
            using var play = new StagedPlay(s_company, "", sequences, [], size: (pictureSize, pictureSize));
            var speech = scene.Cues.Find(static cue => cue.Action == "says")!;
            // The middle of the speech is taken, so the light has had time to change and hasn't
            // moved on yet.
            play.PictureAt(speech.Time + speech.Duration / 2).Dispose();
            var litPuppets = Scene.Current.Root.FindAll<Puppet>()
                .Where(static puppet => puppet is { Brightness: 1, Object.ActiveInScene: true });
            // The litten figures must be the speakers and nobody else, in the same order. Role
            // numbers begin at 1 and the list at 0: a figure whose name ends in 3 is Roles[2].
            Assert.Equal(speech.Speakers, litPuppets.Select(puppet => scene.Roles[RoleNumberOf(puppet) - 1]));
        }

        static int RoleNumberOf(Puppet puppet)
        {
            // Only one digit is read, so this works for role numbers up to 9.
            char lastDigitOfName = puppet.Object.FindAbove<CharactorSdScript>()!.Object.Name[^1];
            return lastDigitOfName - '0';
        }
    }

    /// <summary>
    /// Both leaders of a duel play the same scenes, each in their own words and with their own voice.
    /// </summary>
    [Theory]
    [InlineData("MyChr01", 1, 11)]
    [InlineData("EnmChr02", 2, 21)]
    public void Duellers_speak_for_themselves(string duellist, int messageId, int voiceId)
    {
        var etudes = s_scenes.Find(static scene => scene.Name == "etudes")!;
        // The scene gives a sequence for each duellist, and the path tells whose it is.
        using var play = new StagedPlay(s_company, "",
            SequenceList.Of(etudes).First(sequence => sequence.Path.Contains($"Battle_{duellist}_")), [], size: (8, 8));
        var sequenceObject = play.Sequence.Object;
        // Only the first message and the first voice are looked at. Their numbers differ between
        // the two cases, so a sequence with the other's words or voice fails.
        Assert.Equal(messageId, sequenceObject.FindFirst<FMessageEvent>()!.m_data.m_messageId);
        Assert.Equal(voiceId, sequenceObject.FindFirst<FCueVoiceEvent>()!.m_data.m_seId);
    }

    [Theory]
    [InlineData("duel/duel", "022_EnmOut")]
    [InlineData("shifts/act-1", "Arbeit_Act001_02")]
    [InlineData("plays/play-3", null)]
    public void Hurried_skipped_or_paused_a_scene_ends_alike(string scene, string? part)
    {
        var parts = s_scenes.Find(stagedScene => $"{stagedScene.Folder}/{stagedScene.Name}" == scene)!.Parts;
        // Without a name the first part is taken. A part can have several names and is found by
        // its first.
        int partIndex = part == null ? 0 : parts.FindIndex(scenePart => scenePart.Names[0] == part);
        var endPoses = new List<List<(string NameAndSprite, Vector3 Place, float Turn, float Size)>>();
        // This is a mark for the round with pauses and is never set as a speed.
        const float pausedOften = 0;
        foreach (float speed in new[] { 1, 3, ReelSequence.SkipSpeed, pausedOften })
        {
            using var play = OpenPlay(scene, partIndex);
            play.Sequence.Play();
            bool isPausedOften = speed == pausedOften;
            // In the round with pauses the sequence keeps the speed that it has from the start.
            if (!isPausedOften) play.Sequence.Speed = speed;
            for (int i = 0; !play.Sequence.IsFinished; i++)
            {
                // The sequence rests from step 10 to 14 of every 20, while the play is stepped on
                // as usual.
                if (isPausedOften && i % 20 == 10) play.Sequence.Pause();
                if (isPausedOften && i % 20 == 15) play.Sequence.Resume();
                play.Step();
            }
            endPoses.Add(GetPose(play.Stage));
        }
        // The first round ran at speed 1, so its end is the measure for the others.
        Assert.All(endPoses, end => AssertSame(endPoses[0], end));
    }

    [Fact]
    public void A_copy_of_a_sequence_moves_another_figure()
    {
        const string rivalsExit = "022_EnmOut";
        var duel = s_scenes.Find(static scene => scene.Name == "duel")!;
        // The part in which the rival leaves is found by its name, so parts can be added before
        // it.
        using var play = OpenPlay("duel/duel", duel.Parts.FindIndex(static part => part.Names[0] == rivalsExit));
        var copy = Template.Of(play.Sequence.Object).Copy().Get<ReelSequence>()!;
        // Only the timeline of this one figure gets another owner, given by the path on the stage.
        copy.RedirectOwners("Pos_SdChr01/Link_SdChr01/SdChr01", "Pos_SdChr21/Link_SdChr21/SdChr21");
        SceneObject FindOwner(ReelSequence sequence, string role) =>
            sequence.Containers[0].Timelines.Single(line => line.Object.Name == role).Owner!;
        // The copy's "Lead" moves the new figure and its "Two" is as before. The sequence it was
        // copied from must keep its own figure, so the two may not share owners.
        Assert.Equal(["SdChr21", "SdChr11", "SdChr01"],
            [FindOwner(copy, "Lead").Name, FindOwner(copy, "Two").Name, FindOwner(play.Sequence, "Lead").Name]);
        // Starting on the very last frame is allowed and must stay there, neither running past it
        // nor going back to 0.
        copy.Play(frame: copy.Length);
        Assert.Equal(copy.Length, copy.Frame);
    }

    [Fact]
    public void An_outing_plays_as_a_timeline()
    {
        // The settings of the job are the timeline itself as JSON, so it can be loaded without
        // packing anything.
        string json = StagingJobs.All(ProjectFolder.Content)
            .First(static job => job.Output.EndsWith("Timeline_Outing_001A.asset")).Settings;
        using var play = OpenPlay("outings/spot-A", part: 0);
        // The manager is added before the director loads its timeline.
        new SceneObject("Timelines").Add<TimelineManager>();
        var director = new SceneObject("Director").Add<DirectorHelper>();
        director.Load(JsonSerializer.Deserialize<TimelineCustomAsset>(json, AssetLibrary.Json)!);
        // Frame 300 and second 10 below are the same moment, at 30 frames a second. The sequence
        // gives the pose that the timeline has to reach.
        play.Sequence.Play(frame: 300);
        var pose = GetPose(play.Stage);
        // The sequence is stopped first, so that it and the director don't both move the figures.
        play.Sequence.Stop();
        // Going to second 2 first takes the figures out of the expected pose, so the director has
        // to bring them back itself.
        director.Evaluate(virtualTime: 2);
        director.Evaluate(virtualTime: 10);
        AssertSame(pose, GetPose(play.Stage));
    }

    /// <summary>
    /// Returns the faults without the path of the temporary file. The 5 is the length of ".txt:",
    /// so "scene.txt:4: a part" begins with "4: a part".
    /// </summary>
    static List<string> FaultsOf(string text)
    {
        var folder = Directory.CreateTempSubdirectory("staging");
        try
        {
            string file = Path.Combine(folder.FullName, "scene.txt");
            File.WriteAllText(file, text);
            return [.. new StagedScene(s_company, file).Faults
                .Select(static fault => fault[(fault.IndexOf(".txt:") + 5)..])];
        }
        finally { folder.Delete(true); }
    }

    [Fact]
    public void A_fault_in_a_scene_is_told_with_its_line()
    {
        const string longLine = "This line is far too long for the little time that is left to it here";
        Assert.Equal(["4: a part begins with [NAME: LENGTH]", "6: a number is missing", "7: goes back in time",
            $"7: \"{longLine}\" takes more than 3 lines of 18", $"7: \"{longLine}\" outlives its part",
            "8: comes after the end of its part", "8: \"many\" is no number"],
            FaultsOf("roles  Nell Gus\n\n[One: 2]\n[Two 3]\n0  Nell  at 4, bow\n1  view  3\n"
                + $"0.5  Gus  at 5  {longLine}\n3  Gus  dance for many\n"));
    }

    [Fact]
    public void Of_two_parts_with_the_same_name_both_files_are_told()
    {
        var folder = Directory.CreateTempSubdirectory("staging");
        try
        {
            string outings = folder.CreateSubdirectory("outings").FullName;
            // Both files have the same part, which is a fault only when the scenes are read
            // together.
            foreach (string name in (string[])["one", "two"])
                File.WriteAllText(Path.Combine(outings, name + ".txt"), "title  Bread\n\n[Timeline_Outing_900_0: 2]\n");
            // The clash is told once, not once for each file, and the message must then name both.
            string fault = Assert.Single(
                StagedScene.All(s_company, folder.FullName).SelectMany(static scene => scene.Faults));
            Assert.Matches("two.txt: a part of .*one.txt is called Timeline_Outing_900_0, too$", fault);
        }
        finally { folder.Delete(true); }
    }

    /// <summary>
    /// Each case has a misspelt word, what the message must call it, and some words that it must
    /// offer. Words defined by the scene itself, such as "hat" and "Horn", have to be among them.
    /// </summary>
    [Theory]
    [InlineData("sport   x", "heading", "row", "spot")]
    [InlineData("place   set-pirate", "place", "set-pirates")]
    [InlineData("music   slow-watr", "song", "slow-water")]
    [InlineData("thing   cup  item.cupp", "thing", "item.cup", "prop.crate")]
    [InlineData("[A: 9]\n0  Nel  bow", "role, thing or line of the stage", "Nell", "hat", "Horn", "sound")]
    [InlineData("[A: 9]\n0  Nell  flies", "act, face or move", "takes", "smile", "fly")]
    [InlineData("[A: 9]\n0  Nell  *hart", "mark", "heart")]
    [InlineData("[A: 9]\n0  Nell  at 4, walk 5x", "place", "5", "5b", "left", "hat")]
    [InlineData("[A: 9]\n0  Nell  takes hut", "thing or role", "hat")]
    [InlineData("[A: 9]\n0  Horn  Bth", "state of Horn", "Both")]
    [InlineData("[A: 9]\n0  light  blue", "state of light", "night")]
    [InlineData("[A: 9]\n0  sound  kazoo", "sound", "trombone")]
    public void Whoever_writes_a_wrong_word_is_told_which_there_are(string line, string what, params string[] words)
    {
        // The hat lies at place 5 of the stage. Of the horn, the states "Both" and "Left" are used.
        const string heading = "roles  Nell\nthing  hat  item.straw-hat  5\nrig  Horn  Both Left\n";
        // The heading is valid, so the wrong word must be the only fault, without others that
        // follow from it.
        string fault = Assert.Single(FaultsOf(heading + line + "\n"));
        const string beforeWords = "there are ";
        Assert.Matches($"^[45]: no {what} \"[^\"]+\"; {beforeWords}", fault); // in the first or second line of the part
        string[] offeredWords = fault[(fault.IndexOf(beforeWords) + beforeWords.Length)..].Split(", ");
        // The message may offer more words than the case names, so new content doesn't break the
        // test.
        Assert.Empty(words.Except(offeredWords));
    }
}
