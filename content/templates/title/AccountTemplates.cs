/*
 * Builds the contents of the dialogs for the terms of use and for moving an account to this
 * device, plus one for typing a user ID and token that is registered when the DEBUG symbol is set.
 * Write pairs a prefab path with a builder; the builder puts the dialog's component on the
 * template's object first and then adds labels, tickets and fields below it. Where the component
 * keeps references to its inputs, the builder gets it back from t.Object and stores the pairs that
 * Fields.Field returns. A heading given as a TitleText goes through the overload that takes a
 * plain string.
 */
using System.Diagnostics;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Title;
using Quorel.Text;
using TitleText = Quorel.Text.FixedStringAppStringTitle.ID;

namespace Quorel.Content.Templates.Title;

/// <summary>What stands in the dialogs by which an account comes to this device.</summary>
public sealed class AccountTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Title/";

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "DialogContM_TosAgree", WriteTermsQuestion);

        templates.Add(Folder + "DialogContL_Handover", WriteHandover);

        templates.Add(Folder + "DialogContL_Handover_Input", WriteCodeInput);

        templates.Add(Folder + "DialogContL_Handover_Confirm", WriteHandoverQuestion);

        // Without the DEBUG symbol the compiler drops this call, so this class then adds no
        // template for DialogContL_InputUid.
        AddSignInAsAnybody(templates);
    }

    /// <summary>
    /// The attribute removes calls, not the method itself, so the types named here must also exist
    /// in builds without DEBUG.
    /// </summary>
    [Conditional("DEBUG")]
    static void AddSignInAsAnybody(TemplateBook templates) =>
        templates.Add(Folder + "DialogContL_InputUid", static t =>
        {
            t.Add<TitleUserUidInputMain>();
            var input = t.Object.Get<TitleUserUidInputMain>()!;
            (input.m_user, input.m_token) = (new(), new());
            (input.m_user.m_btn, input.m_user.m_label) = t.Field("User", "uid", 0, 64);
            (input.m_token.m_btn, input.m_token.m_label) = t.Field("Token", "token", 0, -46);
        });

    static void WriteTermsQuestion(TemplateMaker t)
    {
        t.Add<TitleUserPolicyMain>();
        t.Label("Text", "", Letters.Question, 0, 70, w: 590, h: 110).Says(TitleText.Ti_Terms_Ask);
        t.Ticket("BtnPolicy", "Terms of use", TicketLook.Middle, 0, -22, isSmall: true, w: 240)
            .Says(FixedStringAppStringCmn.ID.TermsOfService);
    }

    void WriteHandover(TemplateMaker t)
    {
        // The rows lie 124 apart at a height of 112, and upright 170 apart at a height of 158, so
        // both layouts leave 12 between them. A new or taller row has to keep to these steps.
        t.Add<TitleHandoverMain>().UprightWindow(height: 680);
        AddHandoverOption("BtnCode", TitleText.Ti_Heading02, TitleText.Ti_Text04, TitleText.Ti_Btn_InputCode,
            TicketLook.Positive, y: 146, uprightY: 202);
        AddHandoverOption("BtnTwitter", TitleText.Ti_Heading01, TitleText.Ti_Text06, TitleText.Ti_Btn_Twitter,
            TicketLook.Middle, y: 22, uprightY: 32);
        AddHandoverOption("BtnContact", TitleText.Ti_Heading03, TitleText.Ti_Text09, TitleText.Ti_Btn_Contact,
            TicketLook.Middle, y: -102, uprightY: -138);

        void AddHandoverOption(string name, TitleText heading, TitleText text, TitleText button, TicketLook look,
            float y, float uprightY)
        {
            var row = t.Sprite($"Row{name}", "Row_0", 0, y, w: 720, h: 112)
                .UprightAt(0, uprightY, UprightDialogs.RowWidth, h: 158);
            row.Label("Heading", "", Letters.BodyBold, -336, 28, align: TextAlign.Left).UprightAt(-262, 50)
                .Says(heading);
            // With the pivot at the upper left, y is the top of the text, so further lines grow
            // downward and away from the heading. The text ends at -336 + 450 = 114, before the
            // button's left edge at 238 - 98 = 140. Upright it is wider, and the button moves
            // below it.
            row.Label("Text", "", Letters.Secondary, -336, 12, w: 450, h: 52, TextAlign.Left)
                .UprightAt(-262, 34, w: 524).Says(text).Set<Label>(static label => label.Pivot = Pivot.UpperLeft);
            row.Ticket(name, "", look, 238, 2, isSmall: true, w: 196).UprightAt(164, -42).Says(button);
        }
    }

    static void WriteCodeInput(TemplateMaker t)
    {
        t.Add<TitleHandoverInputMain>().UprightWindow(height: 570);
        var input = t.Object.Get<TitleHandoverInputMain>()!;
        // The holders are put in place first, because the assignments below write into their
        // members.
        input.m_userID = new();
        input.m_code = new();
        (input.m_userID.m_btn, input.m_userID.m_label) = t.Field("UserID", TitleText.Ti_Head_Id, 0, 118);
        (input.m_code.m_btn, input.m_code.m_label) = t.Field("Code", TitleText.Ti_Heading02, 0, -2);
        // Upright, the notes narrow to 560 and get 52 instead of 30 in height for wrapped text.
        // The first then ends at -100 and the second begins at -106.
        t.Label("Where", "", Letters.Secondary, 0, -78, w: 700, h: 30).UprightAt(0, -74, w: 560, h: 52)
            .Says(TitleText.Ti_Text04);
        // Asks the player to keep the code secret.
        t.Label("Secret", "", Letters.Secondary, 0, -112, w: 700, h: 30).UprightAt(0, -132, w: 560, h: 52)
            .Says(TitleText.Ti_Text10);
    }

    static void WriteHandoverQuestion(TemplateMaker t)
    {
        t.Add<TitleHandoverConfirmMain>().UprightWindow(height: 600);
        t.Label("LabelTop", "", Letters.Question, 0, 168, w: 700, h: 72).UprightAt(0, 190, w: 560);
        // "Rank", for example, gives HeadRank, LineRank and, within that line, an empty LabelRank,
        // at y 28.
        foreach (var (name, heading, y) in ((string, TitleText, float)[])[("Name", TitleText.Ti_Head_Name, 88),
            ("Rank", TitleText.Ti_Head_Rank, 28), ("Jewel", TitleText.Ti_Head_Jewel, -32)])
        {
            t.Label($"Head{name}", "", Letters.Secondary, -130, y, align: TextAlign.Right).Says(heading);
            t.Sprite($"Line{name}", "Inset", 70, y, w: 360, h: 52).Label($"Label{name}", "", Letters.Name, 0, 1);
        }
        t.Label("LabelButtom", "", Letters.Secondary, 0, -106, w: 700, h: 60).UprightAt(0, -100, w: 560, h: 78);
        t.Label("Ctrl_info2", "", Letters.Note, 0, -156, w: 700, h: 26).UprightAt(0, -168, w: 560, h: 44)
            .Says(TitleText.Ti_Text08);
    }
}

static class Fields
{
    /// <summary>Adds a field that opens an editor, with its heading above.</summary>
    public static (TouchArea Button, Label Label) Field(this TemplateMaker t, string name, TitleText heading,
        float x, float y)
    {
        // The empty string selects the other overload, which creates the heading label that the
        // next line finds by name and fills.
        var field = t.Field(name, "", x, y);
        t.FindChild($"Head{name}").Says(heading);
        return field;
    }

    public static (TouchArea Button, Label Label) Field(this TemplateMaker t, string name, string heading,
        float x, float y)
    {
        // 215 is half the field's width of 430, so the heading starts at the field's left edge.
        t.Label($"Head{name}", heading, Letters.BodyBold, x - 215, y + 46, align: TextAlign.Left);
        var field = t.Sprite(name, "Inset", x, y, w: 430, h: 56).AddTouchArea();
        return (field.Object.Get<TouchArea>()!, field.Label("Label", "", Letters.Name, 0, 1).Object.Get<Label>()!);
    }
}
