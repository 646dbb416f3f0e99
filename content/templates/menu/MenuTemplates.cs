using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Widgets;
using Quorel.Features.Menu;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringMenu.ID;

namespace Quorel.Content.Templates.Menu;

/// <summary>The menu: an open suitcase with a button for each page. The seal sleeps in its lid.</summary>
public sealed class MenuTemplates : ITemplates
{
    /// <summary>How far the halves of the suitcase are from the middle, beside or above each other.</summary>
    const float HalfX = 276, UprightHalfY = 236;

    /// <summary>The distances between two buttons beside each other, and between two lines of buttons.</summary>
    const float ButtonDistance = 164, LineDistance = 136;

    static readonly (string Icon, string Text, Words Says)[] s_pages =
    [
        ("Ic_Shop", "Shop", Words.Mn_Btn_Shop), ("Ic_Exchange", "Exchange", Words.Mn_Btn_Exchange),
        ("Ic_Profile", "Profile", Words.Mn_Btn_Profile),
        ("Ic_Item", "Things", Words.Mn_Btn_ItemList), ("Ic_Title", "Titles", Words.Mn_Btn_TitleList),
        ("Ic_Album", "Card Album", Words.Mn_Btn_Member),
        ("Ic_Illust", "Picture Album", Words.Mn_Btn_Illust), ("Ic_Voice", "Voices", Words.Mn_Btn_Voice),
        ("Ic_Jukebox", "Jukebox", Words.Mn_Btn_Jukebox),
    ];

    static readonly (string Icon, string Text, Words Says)[] s_tools =
    [
        ("Ic_Download", "Load All Files", Words.Mn_Btn_AllDl), ("Ic_Option", "Options", Words.Mn_Btn_Option),
        ("Ic_Support", "Support", Words.Mn_Btn_Support),
        ("Ic_Help", "Help", Words.Mn_Btn_Help), ("Ic_Cache", "Delete Files", Words.Mn_Btn_Cache),
        ("Ic_Movie", "Opening Film", Words.Mn_Btn_Movie),
        ("Ic_ToTitle", "Title Screen", Words.Mn_Btn_Back),
    ];

    public void Write(TemplateBook templates) => templates.Add(MenuMain.Path, WritePage);

    void WritePage(TemplateMaker t)
    {
        t.Add<MenuMain>();
        // The floor comes without the seal of other pages, because on this one the seal sleeps in the suitcase.
        FrameTemplates.AddFloor(t);
        var suitcaseHalfWithPages = AddSuitcaseHalf("Places", -HalfX, Moves.FromLeft);
        AddButtons(suitcaseHalfWithPages, s_pages);
        var suitcaseHalfWithTools = AddSuitcaseHalf("Tools", HalfX, Moves.FromRight);
        AddButtons(suitcaseHalfWithTools, s_tools);
        var sleepingSeal = suitcaseHalfWithTools.Group("Sleeper", 82, -134).Add<SleepingSeal>();
        sleepingSeal.Sprite("Seal", "Seal_0", w: 248, h: 155).AddTouchArea().Animate(s_sealBreath);
        var snore = sleepingSeal.Group("Snore", 110, 15);
        snore.Label("Z1", "z", Letters.Name.WithColour(Paint.Paper), 16, 22);
        snore.Label("Z2", "z", Letters.BodyBold.WithColour(Paint.Paper));
        var sideHinges = suitcaseHalfWithPages.WideOnly("Beside");
        foreach (float y in (float[])[124, -156]) sideHinges.Sprite("Hinge", "Case_Hinge", HalfX, y);
        var lowerHinges = suitcaseHalfWithPages.UprightOnly("Below");
        foreach (float x in (float[])[-140, 140])
            lowerHinges.Sprite("Hinge", "Case_Hinge", x, -UprightHalfY).Object.RotationDegrees = new(0, 0, 90);

        TemplateMaker AddSuitcaseHalf(string name, float x, Engine.Motion.StateSet states)
        {
            // In upright windows the left half is above the right one.
            bool isLeft = x < 0;
            var suitcaseHalf = t.Group(name + "Part", x, -2)
                .UprightInColumn(0, isLeft ? UprightHalfY : -UprightHalfY, columnSize: new(566, 950))
                .Group(name).Add<CommonAnimatorObject>().Animate(states);
            suitcaseHalf.Sprite("Case", "Case", w: 532, h: 452);
            return suitcaseHalf;
        }
    }

    /// <summary>Adds buttons in lines of three. MenuMain finds each by its text, without blanks.</summary>
    static void AddButtons(TemplateMaker suitcaseHalf, (string Icon, string Text, Words Says)[] buttons)
    {
        for (int i = 0; i < buttons.Length; i++)
        {
            var (icon, text, words) = buttons[i];
            int column = i % 3, line = i / 3;
            suitcaseHalf.SmallPageButton(text.Replace(" ", ""), icon, text, (column - 1) * ButtonDistance,
                LineDistance + 2 - line * LineDistance, w: 152, h: 124).Says(words).FindChild("Ctrl_Btn/Label")
                .Set<Label>(static label => label.FontSize = 18);
        }
    }

    static readonly Engine.Motion.StateSet s_sealBreath = new("Breath", "Loop",
    [
        Sway("Scale", duration: 3.2f, new System.Numerics.Vector3(0.012f, 0.03f, 0)),
    ]);
}
