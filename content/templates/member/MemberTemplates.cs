/*
 * Builds the member pages by registering one writer per prefab path, each of which fills the
 * TemplateMaker it is given. A writer attaches the feature's component to the root and then lays
 * out the named children, except for the unit name input, where the component comes last. The
 * partner, sale and move questions add their own texts and then share AddCards for the card grid
 * and its counter. The list takes its grid from AddPageGrid, which other templates may call too.
 * Positions are given for wide windows first, and the Upright calls chained after them give those
 * for upright windows.
 */
using Quorel.Content.Templates.Cards;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Member;
using Quorel.Ui.Dialog;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Member;

/// <summary>The company's dressing room, the list from which a card is chosen, and the questions about cards.</summary>
public sealed class MemberTemplates : ITemplates
{
    /// <summary>How much higher the texts above a dialog's cards stand in upright windows.</summary>
    const float UprightTextRise = 128;

    /// <summary>
    /// The places and sizes of the five actors in the dressing room. The first one stands in the middle, nearest to the
    /// player.
    /// </summary>
    static readonly (float X, float Y, float Size)[] s_actorPlaces =
        [(-289, -220, 0.6f), (-388, -200, 0.53f), (-187, -204, 0.55f), (-498, -184, 0.52f), (-89, -184, 0.52f)];

    public void Write(TemplateBook templates)
    {
        templates.Add(Paths.Path_Member, WriteTop);
        templates.Add(Paths.Path_Member_List, WriteList);
        templates.Add(Paths.Path_DialogContS_InputUnit, WriteUnitNameInput);
        templates.Add(Paths.Path_DialogContW_ConfirmPartner, WritePartnerQuestion);
        templates.Add(Paths.Path_DialogContW_ConfirmSale, WriteSaleQuestion);
        templates.Add(Paths.Path_DialogContW_ConfirmMove, WriteMoveQuestion);
    }

    /// <summary>
    /// Lays out the card list with eight cards per line. The page enters from the right, which
    /// keeps the rule of AddPageGrid that its parent comes in from a side.
    /// </summary>
    static void WriteList(TemplateMaker t)
    {
        t.Add<MemberList>();
        // The page grows from its upper edge.
        const float uprightScale = 1.56f, topY = 238;
        // The shift cancels what the scale does to the upper edge: 238 * 1.56 = 371.28, and 238 *
        // (1 - 1.56) = -133.28 brings it back to 238. Change the scale only through the constant,
        // so that both arguments follow.
        var page = t.GrowUpright(uprightScale, y: topY * (1 - uprightScale)).Group("Ctrl1");
        AddPageGrid(page.Animate(Moves.FromRight, firstState: "Off"), perLine: 8);
    }

    static void WriteUnitNameInput(TemplateMaker t)
    {
        // The text and the pencil sign are children of the field, so they move with it and lie
        // within its touch area.
        var field = t.Sprite("InputBase", "Inset", 0, 26, w: 400, h: 60).AddTouchArea();
        field.Label("UnitName", "Lesson 1", Letters.Name, -8, 1);
        field.Sprite("Sign", "Icon_Edit", 192, 23, w: 34, h: 36);
        t.Add<MemberInputUnit>();
    }

    static void WritePartnerQuestion(TemplateMaker t)
    {
        t.Add<MemberConfirmPartner>();
        t.Label("LabelText", "Use these cards up?", Letters.Question with { LineHeight = 28 }, 0, 170, w: 760, h: 64)
            .UprightAt(0, 300, w: 600);
        AddCards(t);
    }

    static void WriteSaleQuestion(TemplateMaker t)
    {
        t.Add<MemberConfirmSale>();
        // The caption ends at -8, the coin stands at 18 and the number starts at 46, so both texts
        // grow away from the coin. UprightBy shifts by an amount where UprightAt sets a place: 172
        // + 128 = 300, the height of the partner question's text. The three parts need the same
        // rise to stay on one line.
        t.Label("Caption", "Coins after the sale", Letters.Body, -8, 172, align: TextAlign.Right)
            .UprightBy(0, UprightTextRise).Says(Words.AfterSellCoin);
        t.Sprite("Coin", "Cn_Coin", 18, 172).UprightBy(0, UprightTextRise);
        t.Label("CoinNum", "12,500 (+500)", Letters.Name, 46, 172, align: TextAlign.Left).UprightBy(0, UprightTextRise);
        t.Label("Last", "None of these will be left: SSR Liv.",
            Letters.Note.WithColour(Paint.Curtain) with { Size = 15 }, 0, 136, w: 900, h: 20).UprightAt(0, 264, w: 640);
        AddCards(t);
    }

    static void WriteMoveQuestion(TemplateMaker t)
    {
        t.Add<MemberConfirmMove>();
        t.Label("LabelText", "Put them away?", Letters.Question with { LineHeight = 28 }, -170, 170, w: 560, h: 64)
            .UprightAt(0, 322, w: 600);
        // Each caption is aligned right and its number left, with 16 between them (250 and 266,
        // upright -190 and -174), so longer words or numbers don't collide. In wide windows the
        // two pairs are one above the other, in upright ones side by side at y 270.
        t.Label("Chairs", "Chairs", Letters.Secondary, 250, 186, align: TextAlign.Right).UprightAt(-190, 270)
            .Says(Words.Mb_Places);
        t.Label("LabelMemberNum", "35/100(−5)", Letters.BodyBold, 266, 186, align: TextAlign.Left)
            .UprightAt(-174, 270);
        t.Label("Seats", "Waiting Room", Letters.Secondary, 250, 156, align: TextAlign.Right).UprightAt(150, 270)
            .Says(Words.Mb_Seats);
        t.Label("LabelStorageNum", "13/200(+5)", Letters.BodyBold, 266, 156, align: TextAlign.Left)
            .UprightAt(166, 270);
        AddCards(t);
    }

    /// <summary>
    /// Adds a page's grid, from the title to the footer. Its parent may only come in from a side, because the edges of
    /// the grid are those of the screen.
    /// </summary>
    /// <param name="x">The middle of the cards.</param>
    internal static TemplateMaker AddPageGrid(TemplateMaker t, int perLine, float x = -10, bool hasTabs = false)
    {
        var grid = CardPickTemplates.AddCardGrid(t, "Grid", perLine, h: 424, x, y: -28, hasTabs);
        // A null top leaves out a new upper edge here, while the lower edge of the list goes down
        // to the footer. The child must be called "List" in what AddCardGrid builds.
        grid.FindChild("List").StretchToFooter(top: null);
        return grid;
    }

    /// <summary>Adds up to twenty cards in two rows, in upright windows in four.</summary>
    static void AddCards(TemplateMaker t)
    {
        // Four rows of five cards are 5 * 128 = 640 wide and 4 * 130 = 520 high, which fits into
        // this size and leaves room for the texts above and the counter below.
        t.Add<UprightContent>(static content => content.DialogSize = new(690, 860));
        t.Label("LabelCardNum", "7/20", Letters.BodyBold, 478, -150, align: TextAlign.Right).UprightAt(310, -318);
        // The pivot makes y the middle of the rows. Two rows of 130 around 14 reach down to -116,
        // above the counter at -150; four rows around -22 reach down to -282, above its upright
        // place at -318.
        t.Grid("Grid", cellWidth: 128, cellHeight: 130, perLine: 10, y: 14).UprightAt(0, -22)
            .Set<Grid>(static grid => grid.Pivot = Pivot.Centre);
    }

    /// <summary>
    /// Builds the scenery, the actors with their speech, and the signs that lead to the other
    /// pages. The panel depths keep their order: actors 10 to 6, speech 12, signs 14.
    /// </summary>
    static void WriteTop(TemplateMaker t)
    {
        t.Add<MemberTop>();
        t.Group("Room").GrowingScenery().SceneryLayers("dressing-room");

        var people = AddPart("People", 290, -224).Group("Ctrl1").Animate(Moves.FromLeft, firstState: "Off");
        people.Sprite("Light", "Spot", -290, -216, w: 460, h: 72).BringForward(10);
        for (int i = 0; i < s_actorPlaces.Length; i++)
        {
            // The depth falls from 10 for the first actor to 6 for the fifth, so the order of
            // s_actorPlaces is also the order from front to back. The lambda below reads the
            // loop's shared i and must therefore run within the same pass.
            var (x, y, size) = s_actorPlaces[i];
            // Nearer actors are in front of those behind.
            var person = people.Group($"Person{i + 1}", x, y).Add<Panel>(panel => panel.Depth = 10 - i);
            person.Object.Scale = new(size, size, 1);
            // The area is centred 200 above the actor's origin and 400 high, so it begins at the
            // origin. It shrinks with the actor: at size 0.6 it covers 108 by 240.
            person.Group("Touch", 0, 200).AddTouchArea(w: 180, h: 400);
        }
        people.Group("Speech").Add<Panel>(panel => panel.Depth = 12)
            .Balloon("Balloon", "Everybody's here.", 330, 104, "Hester", Paint.Night, x: -363, y: 176, hasTail: false)
            .FindChild("Text").Says(Words.Mb_ManagerText);

        var signs = AddPart("Signs", -271, 228).Group("Ctrl2").Animate(Moves.FromRight, firstState: "Off")
            .Add<Panel>(panel => panel.Depth = 14);
        // The second line of a page button is a child found by its path, so it needs its own text
        // ID after that of the title.
        signs.PageButton("BtnUnit", "Ic_Unit", "Casts", "Who plays with whom", 130, 165).Says(Words.Mb_Btn01)
            .FindChild("Ctrl_Btn/Second").Says(Words.Mb_Btn01_Text);
        signs.PageButton("BtnLevelUp", "Ic_LevelUp", "Level Up", "Uses up other cards",
            x: 412, y: 165).Says(Words.Mb_Btn02).FindChild("Ctrl_Btn/Second").Says(Words.Mb_Btn02_Text);
        signs.PageButton("BtnParamUp", "Ic_ParamUp", "Train", "Takes things and coins",
            x: 130, y: 31).Says(Words.Mb_Btn03).FindChild("Ctrl_Btn/Second").Says(Words.Mb_Btn03_Text);
        signs.PageButton("BtnEvolution", "Ic_Evolution", "Bloom", "Needs the same card twice",
            x: 412, y: 31).Says(Words.Mb_Btn04).FindChild("Ctrl_Btn/Second").Says(Words.Mb_Btn04_Text);
        signs.SmallPageButton("BtnList", "Ic_List", "Cards", 58, -118).Says(Words.Mb_Btn05);
        signs.SmallPageButton("BtnSale", "Ic_Sale", "Sell", 194, -118).Says(Words.Mb_Btn06);
        signs.SmallPageButton("BtnStorage", "Ic_Storage", "Waiting Room", 344, -118, w: 160).Says(Words.Mb_Btn07);
        signs.SmallPageButton("BtnHelp", "Ic_Help", "Help", 489, -118, w: 114)
            .Says(Quorel.Text.FixedStringAppStringCmn.ID.Help);
        // The badge's number gets a name of its own, so later lookups must ask for "EvolutionNum"
        // and not for "Num".
        signs.CountBadge("EvolutionDisp", count: 2, x: 538, y: 84).BringForward(20)
            .FindChild("Num").Object.Name = "EvolutionNum";
        signs.Group("Pop", 422, 228).Add<CampaignPop>().Sprite("Plate", "Ft_Pop", w: 190).BringForward(20)
            .Label("LabelInfo", "Levels rise faster", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);

        // In wide windows a part stays at the origin and its children count from the middle of the
        // screen. In upright ones x moves the part into the middle of the column: the light at
        // -290 gets 290 and lands on 0, and the buttons at 130 and 412 get -271 and land on -141
        // and 141. Adjust x when the children move sideways.
        TemplateMaker AddPart(string name, float x, float y) =>
            t.Group(name).UprightInColumn(x, y - 14, columnSize: new(590, 990));
    }
}
