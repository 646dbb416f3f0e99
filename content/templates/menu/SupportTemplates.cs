/*
 * Builds two help dialogs and registers them under their paths: a choice of four entries, and a
 * contact form with topics to tick and a mail button. Both arrange their entries in two columns in
 * wide windows and in a single one in upright windows. WriteContact ends by handing its form
 * component two parts of the mail button, so the button has to be built before that step.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Widgets;
using Quorel.Features.Menu;
using TesselLib;
using Words = Quorel.Text.FixedStringAppStringSupport.ID;

namespace Quorel.Content.Templates.Menu;

/// <summary>The ways to get help, and the form before an email to the support.</summary>
public sealed class SupportTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Menu/";
    const int TopicCount = 5;

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "DialogContW_Support", WriteSupport);

        templates.Add(Folder + "DialogContL_Contact", WriteContact);
    }

    void WriteSupport(TemplateMaker t)
    {
        t.Add<UIDialogSupportItem>().UprightWindow(height: 820);
        // The entries form two lines of two in wide windows. In upright ones they keep their order
        // from 01 to 04, 156 apart, which leaves 20 between rows 136 high.
        AddEntry("btn01Col", "Ic_Help", Words.Su_Btn01, Words.Su_Btn01_Text, -244, 116, uprightY: 282);
        AddEntry("btn02Col", "Ic_Friend", Words.Su_Btn02, Words.Su_Btn02_Text, 244, 116, uprightY: 126);
        AddEntry("btn03Col", "Ic_Story", Words.Su_Btn03, Words.Su_Btn03_Text, -244, -44, uprightY: -30);
        AddEntry("btn04Col", "Ic_Support", Words.Su_Btn04, Words.Su_Btn04_Text, 244, -44, uprightY: -186);

        void AddEntry(string name, string icon, Words title, Words text, float x, float y, float uprightY)
        {
            var row = t.Row(name, 472, 136, x: x, y: y).UprightAt(0, uprightY);
            row.Sprite("Frame", "Inset", -176, 2, w: 92, h: 92);
            row.Sprite("Icon", icon, -176, 2, w: 72, h: 72);
            row.Label("Title", "", Letters.Name, -110, 24, align: TextAlign.Left).Says(title);
            row.Label("Second", "", Letters.Secondary, -110, -22, w: 320, h: 52, TextAlign.Left).Says(text);
        }
    }

    static void WriteContact(TemplateMaker t)
    {
        const float uprightLeftX = -280;
        t.Add<UIDialogSupportContact>().UprightWindow(height: 860);
        t.Label("Heading1", "", Letters.BodyBold, -356, 208, align: TextAlign.Left).UprightAt(uprightLeftX, 360)
            .Says(Words.Su_Co_Heading01);
        t.Label("Text1", "", Letters.Secondary, -356, 180, align: TextAlign.Left).UprightAt(uprightLeftX, 330)
            .Says(Words.Su_Co_Heading01_Text);
        for (int i = 0; i < TopicCount; i++)
        {
            int column = i % 2, line = i / 2;
            var topic = t.Group($"checkBtnCol{i + 1}", column * 356 - 178, 138 - line * 48)
                .UprightAt(uprightLeftX + 175, 284 - i * 48).AddTouchArea(w: 350, h: 44);
            topic.Sprite($"checkBtnSprite{i + 1}", "Check_0", -152, 0);
            // Adding i to the enum value picks the i-th text after the first, so the texts of all
            // topics have to follow one another in the enum without a gap. Raising TopicCount
            // needs further texts there.
            topic.Label("Topic", "", Letters.Body, -120, 0, align: TextAlign.Left).Says(Words.Su_Co_Check01 + i);
        }
        t.Label("Heading2", "", Letters.BodyBold, -356, -8, align: TextAlign.Left).UprightAt(uprightLeftX, 34)
            .Says(Words.Su_Co_Heading02);
        // From -356 the text reaches 164, just short of the mail button, whose left edge is at 268
        // - 95 = 173. In upright windows the button moves below the text instead.
        t.Label("Text2", "", Letters.Secondary, -356, -50, w: 520, h: 52, TextAlign.Left).UprightAt(uprightLeftX, -8)
            .Says(Words.Su_CoHeading02_Text);
        var mailButton = t.Ticket("buttonCol", "", TicketLook.Positive, 268, -34, isSmall: true, w: 190)
            .UprightAt(0, -74).Says(Words.Su_Co_Btn_Mail);
        t.Label("Heading3", "", Letters.BodyBold, -356, -112, align: TextAlign.Left).UprightAt(uprightLeftX, -150)
            .Says(Words.Su_Co_Heading03);
        t.Label("Text3", "", Letters.Secondary, -356, -154, w: 712, h: 52, TextAlign.Left)
            .UprightAt(uprightLeftX, -192, w: 560).Says(Words.Su_Co_Heading03_Text);
        // The form gets the first container of either kind found in the mail button. The
        // exclamation marks check nothing at run time, so the button has to contain both.
        t.Set<UIDialogSupportContact>(form =>
        {
            form.buttonLabel = mailButton.Object.FindFirst<UILabelColorContainer>()!;
            form.baseBtn = mailButton.Object.FindFirst<WidgetColorContainer>()!;
        });
    }
}
