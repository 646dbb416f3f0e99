using System.Numerics;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>
/// Plays scenes, and reports whose face or which words something hides for too long, and whose head the window's edge
/// cuts for too long.
/// </summary>
static class StageWatch
{
    /// <summary>The seconds between two looks at the scene.</summary>
    const double LookInterval = 0.2;

    /// <summary>The seconds for which a face or words may be hidden.</summary>
    const double MaxHiddenSeconds = 1.1;

    /// <summary>The seconds for which the window's edge may cut a head.</summary>
    const double MaxCutSeconds = 0.5;

    /// <summary>
    /// A swinging view cuts a head again and again. Cuts that are no more than these seconds apart count as one.
    /// </summary>
    const double SameCutSeconds = 1;

    /// <summary>How much of a face and how much of some words may be hidden, from 0 to 1.</summary>
    const float MaxHiddenFace = 0.35f, MaxHiddenWords = 0.08f;

    /// <summary>The least shares of a head outside and inside the window for which the head counts as cut.</summary>
    const float MinOutsideShare = 0.15f, MinInsideShare = 0.05f;

    /// <summary>A figure that moves further between two looks, in units, may cross the window's edge.</summary>
    const float MinWalkingDistance = 8;

    /// <summary>The degrees from which a figure counts as fallen. Fallen figures may be hidden.</summary>
    const float FallenDegrees = 60;

    /// <summary>The casts that are watched: the smallest actors, and those with the tallest hats.</summary>
    static readonly string[][] s_casts =
        [["4", "17", "15", "11", "9", "1"], ["19_002", "3_002", "5_002", "12_002", "7_002", "2_002"]];

    /// <param name="name">Part of a scene's name.</param>
    /// <param name="windows">Sizes such as "640x360". If there are none, a wide window and an upright one.</param>
    public static int Run(string contentFolder, string packed, string name, string[] windows)
    {
        var vocabulary = new SceneVocabulary(contentFolder);
        int passed = 0, failed = 0;
        foreach (var scene in StagedScene.All(vocabulary)
            .Where(one => one.Faults.Count == 0 && $"{one.Folder}/{one.Name}".Contains(name)))
            foreach (string window in windows.Length > 0 ? windows : ["640x360", "360x640"])
            {
                int[] size = [.. window.Split('x').Select(int.Parse)];
                var faults = s_casts.SelectMany(cast => Watch(vocabulary, packed, scene, cast, (size[0], size[1])))
                    .Distinct().ToList();
                if (faults.Count == 0) passed++; else failed++;
                Console.WriteLine($"{(faults.Count == 0 ? "ok  " : "FAIL")} {scene.Folder}/{scene.Name} in {window}");
                foreach (string fault in faults) Console.WriteLine("     " + fault);
            }
        Console.WriteLine($"{passed} passed, {failed} failed");
        return failed == 0 ? 0 : 1;
    }

    static IEnumerable<string> Watch(SceneVocabulary vocabulary, string packed,
        StagedScene scene, string[] cast, (int Width, int Height) window)
    {
        var sequence = SequenceList.JoinParts(scene, scene.Parts);
        var visibilityPainter = new VisibilityPainter(new(window.Width, window.Height));
        using var play = new StagedPlay(vocabulary, packed, sequence, cast, window, visibilityPainter);
        var hiddenTimes = new Dictionary<(string Who, bool IsCutOff), (double From, double To, string By)>();
        var headPositions = new Dictionary<Puppet, Vector3>();
        for (double time = 0; time < sequence.EndTime - sequence.StartTime; time += LookInterval)
        {
            play.PlayUntil(time);
            foreach (var widget in FindWatchedWidgets())
            {
                var (hiddenShare, coveringWidget) = visibilityPainter.MeasureHiddenShare(widget);
                bool isFace = widget is Sprite;
                if (hiddenShare > (isFace ? MaxHiddenFace : MaxHiddenWords) && !MayBeHidden(widget, coveringWidget))
                    NoteHidden(widget, isCutOff: false,
                        coveringWidget == null ? "the window's edge" : NameOf(coveringWidget));
            }
            foreach (var puppet in Scene.Current.Root.FindAll<Puppet>(includesInactive: false))
            {
                var place = play.Stage.FromScenePoint(puppet.Head.ScenePosition);
                bool isWalking = !headPositions.TryGetValue(puppet, out var previousPlace)
                    || Vector3.Distance(place, previousPlace) > MinWalkingDistance;
                headPositions[puppet] = place;
                if (!isWalking && visibilityPainter.MeasureVisible(puppet.Head.FindAll<Sprite>())
                    is { Outside: > MinOutsideShare, Seen: > MinInsideShare })
                    NoteHidden(puppet.Face, isCutOff: true, "the window's edge");
            }
            var endedTimes = hiddenTimes.Where(span => span.Value.To < time - (span.Key.IsCutOff ? SameCutSeconds : 0))
                .ToList();
            foreach (var (key, (from, to, coverName)) in endedTimes)
            {
                hiddenTimes.Remove(key);
                if (to - from >= (key.IsCutOff ? MaxCutSeconds : MaxHiddenSeconds))
                    yield return $"{from:0.0}-{to:0.0} s: {key.Who} {(key.IsCutOff ? "in" : "behind")} {coverName}";
            }

            void NoteHidden(Widget widget, bool isCutOff, string coverName)
            {
                var key = (NameOf(widget), isCutOff);
                bool wasHidden = hiddenTimes.TryGetValue(key, out var span);
                hiddenTimes[key] = wasHidden ? span with { To = time } : (time, time, coverName);
            }
        }

        string NameOf(Widget widget)
        {
            if (widget.Object.FindAbove<BalloonScript>() is { } balloon)
                return $"\"{balloon.ctrlBalloonUILabel.Text}\"";
            if (widget.Object.FindAbove<ShowLabelScript>() is { } sign) return $"the sign \"{sign.label.Text}\"";
            return FigureOf(widget) is { } figure
                ? sequence.AnimatedRoles.First(animatedRole => animatedRole.OwnerPath.EndsWith(figure.Object.Name)).Role
                : widget.Object.Name;
        }
    }

    static List<Widget> FindWatchedWidgets()
    {
        var root = Scene.Current.Root;
        return [.. root.FindAll<Puppet>(includesInactive: false)
                .Where(static one => MathF.Abs(one.Pose.Get(Joint.Turn)) < FallenDegrees)
                .Select(static one => one.Face),
            .. root.FindAll<BalloonScript>(includesInactive: false).Select(static one => one.ctrlBalloonUILabel),
            .. root.FindAll<ShowLabelScript>(includesInactive: false).Select(static one => one.label)];
    }

    /// <summary>
    /// Whether something may be hidden: by the curtain, by things of its own figure, or, if the figure doesn't speak,
    /// by the window's edge.
    /// </summary>
    static bool MayBeHidden(Widget widget, Widget? cover)
    {
        if (cover == null)
            return widget is Sprite && !ReelManager.Instance!.Message.IsSpeaking(FigureOf(widget)?.Object);
        if (FigureOf(cover) is { } coveringFigure) return coveringFigure == FigureOf(widget);
        for (var parent = cover.Object; parent != null; parent = parent.Parent)
            if (parent.Name == SequenceTemplates.RigPrefix + "curtain") return true;
        return false;
    }

    static CharactorSdScript? FigureOf(Widget widget) => widget.Object.FindAbove<CharactorSdScript>();
}
