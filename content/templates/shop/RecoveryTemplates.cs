/*
 * Builds the dialogs that refill stamina or add experience: scrolling lists, a food row, gauges
 * and the result texts. Write files them under their paths, and several paths share a builder with
 * different measures. AddScrollList and AddGauge do the common work, and WriteFoodList puts both
 * into one dialog below a pair of tabs. Within a builder, a component is linked to parts such as
 * the list or the Widget once those exist.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Core;
using Quorel.Engine.Widgets;
using Quorel.Features.Shop;
using Quorel.Text;
using Quorel.Ui.Dialog;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates.Shop;

/// <summary>The dialogs in which things or pearls refill stamina or add experience, and their results.</summary>
public sealed class RecoveryTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Dialog/";
    /// <summary>
    /// The size of a row in wide windows. Upright ones take their row height from
    /// UprightDialogs.LongListRowHeight, as the row's parts are rearranged there.
    /// </summary>
    const float RowWidth = 736, RowHeight = 94;

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "DialogContL_Scroll_V",
            static t => AddScrollList(t, height: 420, y: 20, uprightTop: 430));
        templates.Add(Folder + "DialogContL_Scroll_RecoverSp", WriteFoodList);
        templates.Add(UIDialogRecoverBase.PathItem, WriteFood);
        templates.Add(UIDialogRecoverBase.PathGauge,
            static t => AddGauge(t.Group("Line", 0, 206).UprightBy(0, 198, scale: 0.82f), GaugeOf.Lp, leftX: -346));
        templates.Add(UIDialogRecoverBase.PathRank,
            static t => AddGauge(t.Group("Line", 0, 206).UprightBy(0, 198, scale: 0.82f), GaugeOf.Exp, leftX: -346));
        // Both results have the same layout, so one builder serves two paths.
        foreach (string resultName in (string[])["LpResult", "RankResult"])
            templates.Add(Folder + "DialogContM_" + resultName, WriteResult);
    }

    static void WriteFoodList(TemplateMaker t)
    {
        var tabs = t.TabStrip<CommonTab>("Tabs", -272, 200, w: 168, "Items", "Pearls").UprightAt(-86, 336);
        // The strip numbers its tabs from 1 in the order of the names given above.
        tabs.FindChild("Tab1").Says(FixedStringAppStringCmn.ID.Item);
        tabs.FindChild("Tab2").Says(FixedStringAppStringCmn.ID.Diamond);
        t.TabLine(y: 175, w: RowWidth, uprightY: 311);
        // The gauge starts at 18 rather than -346, because the tabs take up the left half of this
        // line.
        AddGauge(t.Group("Line", 0, 206).UprightBy(-228, 198, scale: 1.2f), GaugeOf.Sp, leftX: 18);
        // Shorter than the plain list to make room for the tabs: its top drops from 230 to 162,
        // just under the tab line at 175, while its bottom stays at -190.
        AddScrollList(t, height: 352, y: -14, uprightTop: 296);
    }

    static void WriteFood(TemplateMaker t)
    {
        // The order matters: the item's set-up fetches the Widget that was added just before it.
        t.Add<Widget>(cell => (cell.Width, cell.Height) = (RowWidth, RowHeight))
            .Add<UIDialogRecoverItem>(item => item.widget = t.Object.Get<Widget>());
        // Slightly smaller than the cell, which leaves a gap of 8 between rows.
        var row = t.Sprite("Row", "Row_0", w: RowWidth - 6, h: RowHeight - 8).AddTouchArea();
        t.UprightRow(row, UprightDialogs.LongListRowHeight);
        row.Sprite("Inset", "Inset", -322, 1, w: 68, h: 68).UprightAt(-240, 6);
        row.Picture("Img", w: 56, h: 56, x: -322, y: 2).UprightAt(-240, 7);
        row.Label("LabelName", "Cheese Roll", Letters.BodyBold, -276, 20, align: TextAlign.Left)
            .UprightAt(-192, 34);
        // The width keeps the text off its neighbours. It ends at -276 + 350 = 74 in wide windows
        // and at -192 + 292 = 100 in upright ones.
        row.Label("LabelInfo", "Half of your lung power",
            Letters.Note with { Size = 15, LineHeight = 17 }, -276, -11, w: 350, h: 36, align: TextAlign.Left)
            .UprightAt(-192, 0, w: 292);
        // Starts empty, so a row shows no limit until a text is set.
        row.Label("LabelLimit", "", Letters.Note.WithColour(Paint.Curtain) with { Size = 14 },
            x: 156, y: 19, align: TextAlign.Right).UprightAt(100, -42);
        row.Label("LabelNum", "×3", Letters.BodyBold, 156, -12, align: TextAlign.Right).UprightAt(270, 40);
        row.Ticket("Col", "Use", TicketLook.Positive, 262, 2, isSmall: true).UprightAt(192, -12)
            .Says(FixedStringAppStringCmn.ID.Btn_Use).SetSound(CommonButton.Type.Middle);
    }

    static void WriteResult(TemplateMaker t)
    {
        t.Add<UIDialogResultItem>();
        t.Label("LabelText", "Cheese Roll eaten.", Letters.Question, 0, 96, w: 580, h: 70);
        t.Label("LabelHave", "Owned", Letters.Body, -250, 16, align: TextAlign.Left);
        t.Label("LabelHaveNum", "3 → 2", Letters.Name, 250, 16, align: TextAlign.Right);
        t.Label("LabelRecoverType", "LP", Letters.Body, -250, -32, align: TextAlign.Left);
        t.Label("LabelRecoverNum", "12 → 72 (+60)", Letters.Name, 250, -32, align: TextAlign.Right);
    }

    /// <summary>Adds a gauge of what the player has, with a text about what the player wants to spend.</summary>
    /// <param name="leftX">The left end of the gauge; the right one is that of the list.</param>
    static void AddGauge(TemplateMaker line, GaugeOf gaugeKind, float leftX)
    {
        // The right end is fixed and the left one varies, so the bar's width and centre are
        // derived. A leftX of -346 gives a bar from -314 to 362: 676 wide, centred on 24. A leftX
        // of 18 gives 312 and 206.
        const float rightX = 362;
        float gaugeLeftX = leftX + 32;
        // Each kind that is neither Lp nor Sp counts as experience, so a new kind of stamina needs
        // its own case here.
        line.Add<RecoverGauge>(gauge => gauge.m_type = gaugeKind switch
        {
            GaugeOf.Lp => Sys.ItemEffectType.LP,
            GaugeOf.Sp => Sys.ItemEffectType.SP,
            _ => Sys.ItemEffectType.EXP,
        });
        // The sprite's name is built from the enum member, as in Cn_Lp, so renaming a member also
        // changes which sprite is asked for.
        line.Sprite("Icon", $"Cn_{gaugeKind}", leftX, 0, w: 44, h: 44);
        line.Label("Text", "This lesson takes 20.", Letters.BodyBold, gaugeLeftX, 10, align: TextAlign.Left);
        line.Label("Number", "12/120", Letters.Name, rightX, 12, align: TextAlign.Right);
        // The bar's Fill child is renamed to Gauge. It must exist: the exclamation mark only
        // quiets the compiler, and a missing child would throw here.
        line.Gauge("Back", gaugeKind, rightX - gaugeLeftX, filledShare: 0.2f, (gaugeLeftX + rightX) / 2,
            y: -14, isSmall: true).Object.FindChild("Fill")!.Name = "Gauge";
    }

    /// <param name="uprightTop">Where the list begins in upright windows.</param>
    static void AddScrollList(TemplateMaker t, float height, float y, float uprightTop)
    {
        // Upright windows stay tall enough for two rows, even when the list is shorter.
        t.Add<UIDialogScrollView>().UprightWindow(minRowsHeight: 2 * UprightDialogs.LongListRowHeight);
        var list = t.List("List", RowWidth, height, RowWidth, RowHeight, y: y, isInDialog: true)
            .UprightList(uprightTop, bottom: -388, UprightDialogs.LongListRowHeight);
        // One row below the top of the list is the middle of the two rows that an upright window
        // has at least, so the text stays centred in the smallest window.
        t.Label("BlankText", "", Letters.Question, w: 560, h: 120)
            .UprightAt(0, uprightTop - UprightDialogs.LongListRowHeight);
        // Has to come after the list is built, since it looks up the list's Items child and its
        // camera.
        t.Set<UIDialogScrollView>(view =>
        {
            view.linkItem = list.FindChild("Items").Object;
            view.scrollViewCamera = list.Object.FindFirst<UIScrollViewCamera>();
        });
    }
}
