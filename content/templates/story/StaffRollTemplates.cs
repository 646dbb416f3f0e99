using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Story;

namespace Quorel.Content.Templates.Story;

/// <summary>Night at the quay. Roles stand at the left of a line, names at its right.</summary>
public sealed class StaffRollTemplates : ITemplates
{
    const float Middle = 172;

    public void Write(TemplateBook book) => book.Add(AppSceneStaffRoll.PathMain, t =>
    {
        t.Add<StaffRollMain>();
        t.Sprite("Ground", "White", 0, 0, 6000, 6000, Paint.Night);
        t.Picture("Night", 1720, 1160, 0, 0, "Img/StoryBg01/StoryBg01_home-summer-night.png").Front(1);
        t.Sprite("Dusk", "White", 0, 0, 6000, 6000, Paint.Night.WithAlpha(0.55f)).Front(2);
        t.Group("Tap").Touch(6000, 6000);
        var roll = t.Clip("Window", 1100, 640, 0, 0, 60).Group("Roll");
        Letters white = Letters.Name.In(Paint.PaperWhite).Outlined(Paint.Night, 3);
        roll.Label("Head", "A Story at Eight", white with { Size = 28, Colour = Paint.LampPale }, Middle, 0);
        roll.Label("Role", "The House", white with { Size = 19, Colour = Paint.Paper }, Middle - 14, 0, align: TextAlign.Right);
        roll.Label("Name", "Sefa Leota", white with { Size = 23 }, Middle + 14, 0, align: TextAlign.Left);
        t.Sprite("End", "Story_Page", 520, -280).Moves(Templates.Moves.Nod).Front(4);
    });
}
