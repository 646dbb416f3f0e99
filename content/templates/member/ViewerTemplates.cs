/*
 * Registers the favourites viewer as three templates: the backdrop with its empty "LinkItem"
 * group, a single card picture, and the controls in front. The controls share one fading group, so
 * the back button and the hint appear and vanish together.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Features.Member;
using Quorel.Ui.Core;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Member;

/// <summary>The player's six favourites side by side, and the button that leads back.</summary>
public sealed class ViewerTemplates : ITemplates
{
    public void Write(TemplateBook templates)
    {
        templates.Add(Paths.Path_Member_Zoom, WriteViewer);
        templates.Add(Paths.Path_Member_Zoom_Item,
            static t => t.Add<MemberConnectCardItem>().Picture("Texture", w: 186, h: 248).BringForward(4));
        templates.Add(Paths.Path_Member_Zoom_UI, WriteViewerButtons);
    }

    static void WriteViewer(TemplateMaker t)
    {
        t.Add<MemberConnectCardMain>();
        FrameTemplates.HangFolds(t, "Folds", "Night_Fold", x: 0, width: 2560);
        // At 4000 the touch area is wider than the folds' 2560, so touches beside the pictures
        // land on it too.
        t.Group("Col").AddTouchArea(w: 4000, h: 4000, depth: 0);
        t.Group("LinkItem");
    }

    static void WriteViewerButtons(TemplateMaker t)
    {
        t.Add<MemberConnectCardUI>();
        var ui = t.Group("CtrlUi").Animate(Moves.Fade, firstState: "Off");
        // The place counts from the corner, right and down: 42, -38 becomes 58, -52 in upright
        // windows, which makes room for the button at 1.5 times its size.
        ui.Edge(UIAnchor.Side.TopLeft, 42, -38).Sprite("BtnBack", "Btn_Back").AddTouchArea()
            .UprightBy(16, -14, scale: 1.5f);
        ui.Edge(UIAnchor.Side.Bottom, 0, 30)
            .Label("Text", "Tap twice to hide the buttons", Letters.Secondary.WithColour(Paint.Paper))
            .Says(Words.Mb_ZoomText).UprightBy(0, 14, scale: 1.6f);
    }
}
