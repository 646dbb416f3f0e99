/*
 * Registers six widget trees in a TemplateBook, under path constants of ScoutManager, ScoutChoice
 * and ScoutResultDialog. Each writer adds the component of its dialog or row and then builds named
 * parts; many are placed for wide windows first and moved by an Upright call for tall ones. Only
 * the result dialog uses the state sets, whose tracks reach their parts by path, so its names and
 * nesting must match theirs. Its draw tickets come from ScoutTemplates.AddDrawTicket, which the
 * page of draws uses too.
 */
using System.Numerics;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Scout;
using Quorel.Features.Scout.Staging;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;
using static Quorel.Content.Templates.Scout.ScoutTemplates;
using Words = Quorel.Text.FixedStringAppStringScout.ID;

namespace Quorel.Content.Templates.Scout;

/// <summary>
/// The dialogs around a draw: the question before it, the choice of a card, the earlier arrivals, and the new ones.
/// </summary>
public sealed class ScoutDialogTemplates : ITemplates
{
    /// <summary>
    /// The row sizes serve both the list and its items, which have to agree. In upright windows
    /// UprightChoiceHeight takes the place of RowHeight, as the texts there need more lines.
    /// </summary>
    const float RowWidth = 940, RowHeight = 118, HistoryWidth = 736, HistoryHeight = 94, UprightChoiceHeight = 208;

    /// <summary>
    /// Counts from the Party group, which plays the celebration. Renaming or moving a group on this
    /// path would leave the tracks without their target.
    /// </summary>
    const string SealPath = "LowerEdge/SealPlace/Seal";

    /// <summary>The cards of a draw land two by two.</summary>
    static readonly StateSet s_cardArrival = new("Arrive", "Off",
    [
        Clip("Off", duration: 0, [.. Enumerable.Range(1, 10).Select(static i => Hide($"Place{i}"))]),
        Clip("In", 0.44f,
            [.. Enumerable.Range(1, 10).SelectMany(static i =>
            {
                // The places come in pairs.
                int pairIndex = (i - 1) / 2;
                // Places 1 and 2 start at 0, places 9 and 10 at 4 × 0.06 = 0.24. The last pair
                // settles 0.2 later, at 0.44, which is just the clip's duration, so a longer delay
                // needs a longer clip.
                float startTime = pairIndex * 0.06f;
                return (ClipTrack[])
                [
                    Fade($"Place{i}", At(0, Hidden), At(startTime, Hidden), At(startTime + 0.06f, Shown)),
                    ChangeBy($"Place{i}", "Scale",
                        At(0, new Vector3(0.45f)), At(startTime, new Vector3(0.45f)), At(startTime + 0.2f, 0, Ease.In)),
                ];
            })]),
    ]);

    /// <summary>The sun behind the best card opens, and the seal comes up over the edge and claps.</summary>
    static readonly StateSet s_celebrationStates = new("Party", "Off",
    [
        Clip("Off", duration: 0, Hide("Cards/Sun"), Hide(SealPath)),
        Clip("Open", 0.35f,
            ChangeBy("Cards/Sun", "Scale", At(0, new(-0.9f, -0.9f)), At(0.35f, 0, Ease.Swing)),
            Hide(SealPath)),
        Clip("Clap", 2.2f,
            ChangeBy(SealPath, "Position", At(0, new(0, -90)), At(0.22f, new(0, 6), Ease.Out), At(0.3f, 0)),
            ChangeBy(SealPath, "Rotation",
                [
                    .. Enumerable.Range(0, ClapCount).Select(static i =>
                        At(0.3f + i * 0.15f, new(0, 0, i % 2 == 0 ? 7 : -7), Ease.InOut)),
                    At(0.3f + ClapCount * 0.15f, new(0, 0, 0), Ease.InOut),
                ])),
    ]);

    /// <summary>
    /// The seal tilts by 7 and -7 in turn, every 0.15 seconds from 0.3 on. With 11 claps it is
    /// upright again at 0.3 + 11 × 0.15 = 1.95, within the clip's 2.2 seconds; 13 claps would end
    /// at 2.25, too late.
    /// </summary>
    const int ClapCount = 11;

    public void Write(TemplateBook templates)
    {
        templates.Add(ScoutManager.ConfirmPath, WriteQuestion);
        templates.Add(ScoutManager.LetterPath, WriteLetter);
        templates.Add(ScoutManager.HistoryRowPath, WriteHistoryRow);
        templates.Add(ScoutChoice.ListPath, WriteCardList);
        templates.Add(ScoutChoice.RowPath, WriteCardRow);
        templates.Add(ScoutResultDialog.Path, WriteResult);
    }

    static void WriteQuestion(TemplateMaker t)
    {
        t.Add<DialogContMConfirmScout>();
        t.Label("Text", "Cards: 10\nCost: Pearls ×50", Letters.Question, 0, 92, w: 580, h: 130);
        t.Sprite("Row", "Inset", 0, -20, w: 520, h: 64);
        t.Picture("Icon", w: 48, h: 48, x: -222, y: -19);
        t.Label("Name", "Pearls", Letters.Body, -190, -20, w: 200, align: TextAlign.Left);
        t.Label("Num", "1,250", Letters.Name, 90, -20, align: TextAlign.Right);
        t.Sprite("Arrow", "Arrow_R", 122, -20, w: 24, h: 32);
        t.Label("After", "1,200", Letters.Name, 236, -20, align: TextAlign.Right);
        t.Label("Caution", "", Letters.Body.WithColour(Paint.Curtain) with { LineHeight = 24 }, 0, -80, w: 580, h: 52);
    }

    void WriteLetter(TemplateMaker t)
    {
        t.Add<DialogContMConfirmLetter>();
        AddLetterLine("Sealed", "Item042", y: 50);
        AddLetterLine("Letters", "Item041", y: -30);

        void AddLetterLine(string name, string item, float y)
        {
            t.Sprite(name + "Row", "Inset", 0, y, w: 460, h: 68);
            // Item042 becomes Item01_042 in the picture's path. The label below needs the
            // unchanged name, as a member of the item enum; Enum.Parse throws if there is no such
            // member.
            t.Picture(name + "Icon", 52, 52, x: -190, y + 1, $"Img/Item01/{item.Replace("Item", "Item01_")}.png");
            t.Label(name + "Name", "Letter", Letters.Body,
                x: -150, y, align: TextAlign.Left).Says(Enum.Parse<Quorel.Text.FixedStringAppStringD_Item.ID>(item));
            t.Label(name, "×3", Letters.Name, 206, y, align: TextAlign.Right);
        }
    }

    static void WriteHistoryRow(TemplateMaker t)
    {
        t.ListItem(HistoryWidth, HistoryHeight);
        t.Add<DialogContLHistoryItem>();
        var row = AddRow(t, HistoryWidth - 6, HistoryHeight - 8);
        t.UprightRow(row, UprightDialogs.LongListRowHeight);
        AddCardIcon(row, x: -316, scale: 0.56f, uprightX: -232);
        row.Label("Name", "“Three, Two” Farah Yilmaz", Letters.BodyBold, -266, 17, w: 590, align: TextAlign.Left)
            .UprightAt(-186, 32, w: 460);
        row.Label("Scout", "The Evening Ferry", Letters.Secondary, -266, -14, align: TextAlign.Left)
            .UprightAt(-186, 0);
        row.Label("Date", "Arrived 8 Dec, 20:10", Letters.Note, 346, -14, align: TextAlign.Right)
            .UprightAt(266, -34);
    }

    static void WriteCardList(TemplateMaker t)
    {
        t.Add<DialogContWScoutScroll>().UprightWindow();
        string[] rarities = ["SSR", "SR", "R"];
        for (int i = 0; i < rarities.Length; i++)
            t.DialogTab($"Tab{i + 1}", rarities[i], i == 0, -396 + i * 152, 186, w: 148)
                .UprightAt(-212 + i * 152, 406);
        // The item size must be the one that WriteCardRow gives its rows, here for wide windows
        // and in the next call for upright ones.
        t.List("List", RowWidth, 316, RowWidth, RowHeight, isInDialog: true)
            .UprightList(top: 374, bottom: -388, UprightChoiceHeight);
    }

    static void WriteCardRow(TemplateMaker t)
    {
        t.ListItem(RowWidth, RowHeight);
        t.Add<DialogContWScoutItem>();
        var row = AddRow(t, RowWidth - 8, RowHeight - 8);
        t.UprightRow(row, UprightChoiceHeight);
        AddCardIcon(row, x: -408, scale: 0.62f, uprightX: -230, uprightY: 46);
        row.Label("Name", "“Three, Two” Farah Yilmaz", Letters.BodyBold, -346, 32, w: 420, align: TextAlign.Left)
            .UprightAt(-172, 74, w: 440);
        string[] attributeNames = ["Comedy", "Action", "Serious"];
        // An attribute's icon and number share the offset i * 74, with the number 18 to the right
        // in both layouts: 84 and 102, or -160 and -142.
        for (int i = 0; i < attributeNames.Length; i++)
        {
            row.Sprite($"Type{i + 1}", $"Icon_Type0{i + 1}", 84 + i * 74, 32, w: 26, h: 26)
                .UprightAt(-160 + i * 74, 40);
            row.Label(attributeNames[i], "240", Letters.NoteBold, 102 + i * 74, 32, align: TextAlign.Left)
                .UprightAt(-142 + i * 74, 40);
        }
        // One line of 18 fits here in wide windows. Upright ones narrow the text from 620 to 390,
        // so the height grows to 38 for a second line.
        row.Label("Lead", "Raises comedy by 10 per cent", Letters.Note with { LineHeight = 18 },
            x: -346, y: 4, w: 620, h: 20, TextAlign.Left).UprightAt(-266, -20, w: 390, h: 38);
        row.Label("Adlib", "Raises the points of the cast by 10 per cent",
            Letters.Note with { LineHeight = 18 }, -346, -26, w: 620, h: 38, TextAlign.Left)
            .UprightAt(-266, -64, w: 390, h: 38);
        row.Label("Rest", "1 left", Letters.Note, 370, 40).UprightAt(196, -12);
        row.Ticket("Choose", "Choose", TicketLook.Positive, 370, 0, isSmall: true, w: 150).UprightAt(196, 28)
            .Says(Words.Sc_Btn03);
    }

    static void WriteResult(TemplateMaker t)
    {
        t.Add<ScoutResultDialog>().UprightWindow();
        // Party and Cards each play a state set of their own, so the cards can land while the sun
        // and the seal are still hidden. Both start in Off, which hides all ten places as well.
        var celebration = t.Group("Party").Animate(s_celebrationStates);
        var cards = celebration.Group("Cards", 0, 8).Animate(s_cardArrival);
        // The celebration scales Sun, while Rays turns by itself inside it, so the two movements
        // don't meet on one object. A full turn ends at the angle where it began, and the loop
        // shows no jump.
        cards.Group("Sun").Sprite("Rays", "Sun")
            .Animate(new("Turning", "Loop", [Loop("Loop", 24, Rotate(Self, At(0, 0), At(24, 360)))]));
        for (int cardIndex = 0; cardIndex < 10; cardIndex++)
        {
            int column = cardIndex % 5;
            var place = cards.Group($"Place{cardIndex + 1}", (column - 2) * 178, cardIndex < 5 ? 134 : -46);
            // The card's size is set on Link because the arrival animates the scale of the Place
            // around it.
            place.Group($"Link{cardIndex + 1}").Object.Scale = new(1.12f, 1.12f, 1);
            place.Label($"Name{cardIndex + 1}", "Farah", Letters.BodyBold with { Size = 18 }, 0, -82);
        }
        // The dialog grows while it opens, and the seal sits on the window's lower edge all that time.
        var lowerEdge = celebration.Group("LowerEdge")
            .Add<UIAnchor>(static edge => (edge.side, edge.runOnlyOnce) = (UIAnchor.Side.Bottom, false));
        // SealPlace holds the position for each layout, and the clips move only Seal inside it.
        lowerEdge.Group("SealPlace", 222, 36).UprightBy(-72, 0).Group("Seal").Sprite("Body", "Seal_1")
            .BringForward(40);
        // Centred and at most 480 wide, this note reaches no further left than -240 in wide
        // windows, which leaves the start of the line to LetterNote. Upright windows put the two
        // on separate lines, 32 apart.
        t.Label("OverflowNote", "Your rooms are full. The others wait under Presents.",
            Letters.Secondary.WithColour(Paint.Curtain), 0, -155).UprightAt(0, -226)
            .MaxWidth(480).Says(Words.Sc_Dialog_Text25);
        t.Label("LetterNote", "With it came: Letter ×1", Letters.Note, -480, -155, align: TextAlign.Left)
            .UprightAt(-270, -258);
        var purse = t.Group("Purse", 354, -196).UprightAt(-270, -296);
        purse.Picture("Currency", w: 40, h: 40, x: 12);
        purse.Label("Owned", "1,200", Letters.Name, x: 40, align: TextAlign.Left);
        // The middle stays free for the dialog's OK button, so that a second tap on OK buys no draw.
        AddDrawTicket(t, "One", Words.Sc_Select_One, TicketLook.Negative, -216, -196, w: 228, isSmall: true)
            .UprightAt(-126, -350);
        AddDrawTicket(t, "Ten", Words.Sc_Select_Ten, TicketLook.Negative, 216, -196, w: 228, isSmall: true)
            .UprightAt(126, -350);
    }

    /// <summary>Adds a row, which lies behind the card that is put on it.</summary>
    static TemplateMaker AddRow(TemplateMaker t, float w, float h) =>
        t.Sprite("Row", "Row_0", w: w, h: h).AddTouchArea().SendBack(3);

    /// <summary>
    /// Adds an empty group that holds the place and the size of a card. Upright windows change only
    /// the place; the scale is the same in both layouts.
    /// </summary>
    static void AddCardIcon(TemplateMaker row, float x, float scale, float uprightX, float uprightY = 1) =>
        row.Group("Link", x, 1).UprightAt(uprightX, uprightY).Object.Scale = new(scale, scale, 1);
}
