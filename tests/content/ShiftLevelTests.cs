/*
 * Checks how the written levels of the shifts become moving targets, and how mistakes in them are
 * reported. ReadLevel puts bars under a fixed heading of three lines and hands them to
 * ShiftLevels. One test places real target scripts at the time of their note and measures where
 * they are, the other compares the list of faults.
 */
using Quorel.Content.Staging;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Engine.Widgets;
using Quorel.Features.Work;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;
using Way = Quorel.Features.Work.ArbeitDetailData.Way;

namespace Quorel.Tests.Content;

/// <summary>
/// Tests of one xUnit collection don't run at the same time, which matters here because the test
/// opens a game with its static App.UI.
/// </summary>
[Collection("scene")]
public sealed class ShiftLevelTests
{
    /// <param name="XOnLine">Where each target is in the moment of its note.</param>
    /// <param name="Beats">How long the targets take from their lane to the window's upper edge.</param>
    sealed record Notation(string Cell, int[] XOnLine, Way Way = Way.Straight, int Beats = 8, float Size = 1);

    /// <summary>
    /// The position in this list decides the bar in which a notation is tried. Lanes are 110 apart
    /// and lane 3 is at -220, so "3-5f" expects -220, -110 and 0.
    /// </summary>
    static readonly Notation[] s_notations =
    [
        new("3f", [-220]), new("3f+7f", [-220, 220]), new("3-5f", [-220, -110, 0]), new("3f*3", [-220, -220, -220]),
        new("3f>7f", [0, 0], Way.Waves), new("3f%", [-220, -220], Way.Waves), new("3f~", [-220], Way.Waves),
        new("3f^", [-220], Way.Hops), new("3f!", [-220], Beats: 4), new("3f@1.4", [-220], Size: 1.4f),
    ];

    /// <summary>Reads a level of the first place. The level's first bar stands in line 4.</summary>
    static ShiftLevels ReadLevel(params string[] bars) =>
        new(ProjectFolder.Content, ["place 1", "f 1 1 2 . fish", "level 1 100 A Test", .. bars]);

    [Fact]
    public void However_it_is_written_a_target_is_halfway_up_on_its_note()
    {
        // A target of 8 beats needs 4 of them to get halfway, which is a whole bar. In bar 1 it
        // would have to start before the music.
        const int firstBar = 2;
        const double beatSeconds = 60 / 132d, barSeconds = 4 * beatSeconds;
        // Each notation gets a bar of its own, so its targets can be found by their time. The
        // parcel in bar 16 is there because the level is faulty without one.
        var levels = ReadLevel([.. s_notations.Select(static (one, i) => $"{firstBar + i} {one.Cell} . . . . . . ."),
            "16 5p . . . . . . ."]);
        Assert.Empty(levels.Faults);
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Arbeit_Game);
        var lanes = ShiftLevels.Lanes.ToDictionary(static lane => lane.laneId);
        // Speed is the time of the whole way in seconds, so half of it after the start is the
        // note. In bar 2 a target of two bars starts at 0, is halfway after one bar, and 1 + 1
        // gives bar 2 again. Rounding keeps slightly shifted targets in their bar.
        var targetsByBar = levels.Sheets.Single().sheetData
            .SelectMany(static moment => moment.lineData.Select(data => (StartTime: moment.appearTime, Data: data)))
            .ToLookup(static target => (int)Math.Round((target.StartTime + target.Data.speed / 2) / barSeconds) + 1);
        for (int i = 0; i < s_notations.Length; i++)
        {
            var notation = s_notations[i];
            int bar = firstBar + i;
            float noteTime = (float)((bar - 1) * barSeconds);
            var positions = targetsByBar[bar].Select(target =>
            {
                var script = AppUIManager.CreateInstance<ArbeitTouchScript>(
                    AppSceneArbeit.Path.MainTarget, App.UI.Main, AppSceneArbeit.TagName);
                var lane = lanes[target.Data.laneId];
                script.SetWorkerData(new(target.StartTime, new(lane.x, lane.y), target.Data),
                    upperEdge: UiRoot.DesignHeight / 2, hitCallBack: null);
                // The script counts from the appearance of its target, not from the beginning of
                // the music.
                script.TimeUpdate(noteTime - target.StartTime);
                return script.Object.Position;
            }).ToList();
            // The cell stands on both sides only so that a failure names the notation.
            Assert.Equal((notation.Cell, string.Join(' ', notation.XOnLine)),
                (notation.Cell, string.Join(' ', positions.Select(static position => MathF.Round(position.X)))));
            const float lineHeight = -30;
            // Only the average height is compared, so the targets of one cell may lie above and
            // below the line.
            Assert.Equal(lineHeight, positions.Average(static position => position.Y), tolerance: 4);
            Assert.All(targetsByBar[bar], target =>
            {
                Assert.Equal((notation.Way, notation.Size), (target.Data.patternId, target.Data.scale));
                Assert.Equal(notation.Beats * beatSeconds, target.Data.speed, tolerance: 0.001);
            });
        }
    }

    [Theory]
    [InlineData("2 3f . . . . . .", "this is no place, target, level or bar of eight cells")]
    [InlineData("2 3x . . . . . . .", "\"3x\" is no target; the letters of this place are p, f")]
    [InlineData("1 3f . . . . . . .", "\"3f\" would begin before the music")]
    [InlineData("17 3f . . . . . . .", "\"3f\" comes too late to be caught")]
    [InlineData("3 5p . . . . . . .", "the level has 2 parcels instead of 1", 3)]
    [InlineData("h 99 1 2 . hat", "kit-shifts.svg has no Target99")]
    [InlineData("place 99", "m_workspot promises no coins for a place 99")]
    public void A_mistake_in_a_level_is_told_with_its_line(string line, string expectedFault, int lineNumber = 5) =>
        Assert.Equal([$"staging/shifts/levels.txt:{lineNumber}: {expectedFault}"],
            ReadLevel("2 5p . . . . . . .", line).Faults);
}
