/*
 * Checks how points are written, how won points are counted over into a total, and how a card's
 * three values take their texts and colour. xUnit makes a new instance for each test case, so the
 * constructor builds a new board in the shared game and Dispose discards it. The tests of points
 * set values on the board's CommonPoint and read them back with ReadNumber, while the test of card
 * values builds its own small object tree.
 */
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Platform.Sound;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using TesselLib;

namespace Quorel.Tests.Ui;

/// <summary>Tests the displays of points and of a card's values.</summary>
[Collection("scene")]
public sealed class PointTests : IClassFixture<SharedGame>, IDisposable
{
    /// <summary>
    /// The fixture owns this game and other test cases go on using it, so Dispose discards the
    /// board and leaves the game alone.
    /// </summary>
    readonly TestGame m_game;
    readonly SceneObject m_board;

    public PointTests(SharedGame shared)
    {
        m_game = shared.Game;
        m_board = AppUIManager.CreateInstance("Sample/Parts", App.UI.System, new("Test"));
        m_game.RunFrame();
    }

    public void Dispose() => m_board.Discard();

    /// <summary>
    /// The last case is above what the display can show: 123,456,789 appears as 99,999,999, the
    /// largest number of eight digits.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(999, "999")]
    [InlineData(1000, "1,000")]
    [InlineData(1234567, "1,234,567")]
    [InlineData(123456789, "99,999,999")]
    public void Points_show_as_digits_with_commas(long value, string expectedText)
    {
        m_board.FindFirst<CommonPoint>()!.SetNumPt(addPoint: 0, value);
        Assert.Equal(expectedText, ReadNumber("NumPt"));
    }

    string ReadNumber(string number)
    {
        // Digits are sprites, so the number is read from their names in the order of the children.
        // Inactive places are skipped, and the six characters of the prefix are cut off: Num01_1,
        // Num01_Comma and Num01_0 give "1,0".
        var signs = m_board.FindNamed(number)!.Children.Where(static place => place.Active)
            .Select(static place => place.Get<Sprite>()!.Name["Num01_".Length..]);
        return string.Concat(signs.Select(static sign => sign == "Comma" ? "," : sign));
    }

    [Fact]
    public void Won_points_run_over_into_the_total()
    {
        var pointDisplay = m_board.FindFirst<CommonPoint>()!;
        // The sound's cue sheet isn't loaded, which developers are told of.
        m_game.AllowErrors();
        var sheet = new SceneObject("Sheet").Add<AppCueSheet>();
        sheet.Init("System");
        int frameCount = 0;
        long lastTotal = 500;
        const int finalTotal = 1500;
        // PointEffect does its work in steps, so nothing moves until the loop asks for the next
        // one. One frame runs after each step, which makes frameCount the length of the effect in
        // frames.
        var steps = pointDisplay.PointEffect(sheet, cueName: "1", repeatsSound: false, getPoint: 1000,
            nowPoint: 500, afterPoint: finalTotal);
        for (; steps.MoveNext(); frameCount++)
        {
            Assert.True(pointDisplay.IsPointEffect);
            m_game.RunFrame();
            const int framesBeforeCounting = 40;
            if (frameCount < framesBeforeCounting) continue;
            long total = long.Parse(ReadNumber("NumPt").Replace(",", ""));
            long pointsLeft = long.Parse(ReadNumber("NumPlusPt").Replace(",", ""));
            // Points move from one number to the other without loss: when 400 of the 1000 have
            // gone over, the displays must read 900 and 600, which make 1500 again. The total may
            // pause but not fall.
            Assert.True(total >= lastTotal && total + pointsLeft == finalTotal);
            lastTotal = total;
        }
        Assert.Equal("1,500", ReadNumber("NumPt"));
        Assert.Equal("0", ReadNumber("NumPlusPt"));
        Assert.False(pointDisplay.IsPointEffect);
        const int usualFrames = 120;
        Assert.InRange(frameCount, usualFrames - 5, usualFrames + 5);
    }

    [Fact]
    public void A_card_s_values_change_their_colour_together()
    {
        var valuesObject = new SceneObject("Values") { Active = false };
        foreach (string name in (string[])["Num_01", "Num_02", "Num_03"])
            new SceneObject(name, valuesObject).Add<Label>().Object.Add<UILabelColorContainer>();
        var values = valuesObject.Add<CommonCardParamObject>();
        // Binding comes after the three labels and the component exist, and before the first value
        // is set; its result must be empty.
        Assert.Empty(Quorel.Engine.Templates.Binder.Bind(valuesObject));
        values.SetNum(comedy: 10, action: 20, serious: 30);
        values.SetBoostColor(enabled: true);
        Assert.Equal(["10", "20", "30"], valuesObject.Children.Select(child => child.Get<Label>()!.Text));
        Assert.All(valuesObject.Children.ToArray(),
            child => Assert.Equal(1, child.Get<UILabelColorContainer>()!.ApplyColorIndex));
    }
}
