using Quorel.Engine.Widgets;
using Quorel.Features.Title;
using Quorel.Text;
using TitleText = Quorel.Text.FixedStringAppStringTitle.ID;

namespace Quorel.Content.Templates.Title;

/// <summary>What stands in the title's dialogs, between their title and their buttons.</summary>
public sealed class TitleDialogTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Title/";

    public void Write(TemplateBook book)
    {
        book.Add(Folder + "DialogContS_TitleMenu", t =>
        {
            t.Add<TitleMenuMain>();
            t.Ticket("BtnCacheClear", "Delete Files", TicketLook.Middle, -146, 84).Says(TitleText.Ti_Menu_Btn01);
            t.Ticket("BtnMovie", "Opening Film", TicketLook.Middle, 146, 84).Says(TitleText.Ti_Menu_Btn02);
            t.Ticket("BtnTwitter", "Our Page", TicketLook.Middle, -146, 4).Says(TitleText.Ti_Menu_Btn03);
            t.Ticket("BtnSupport", "Support", TicketLook.Middle, 146, 4).Says(TitleText.Ti_Menu_Btn04);
        });
        book.Add(Folder + "Dialog_Terms_Warning", t =>
        {
            t.Add<TermsWarning>();
            t.Label("Warning", "Our terms of use have changed.", Letters.Question, 0, 70, 590, 110);
            t.Ticket("Terms", "Terms of use", TicketLook.Middle, 0, -22, small: true, w: 240).Says(FixedStringAppStringCmn.ID.TermsOfService);
        });
        book.Add(Folder + "DialogContL_InputName", t =>
        {
            t.Add<TitleUserNameInputMain>();
            t.Framed("Guide", 208, 208, -270, 40, "Img/BlogIcon/BlogIcon_041.png");
            var input = t.Object.Get<TitleUserNameInputMain>()!;
            input.m_user = Field(t, "User", TitleText.Ti_Name_User, 100);
            input.m_heroine = Field(t, "Heroine", TitleText.Ti_Name_Heroine, -24);
            var link = t.Group("Returning", 96, -126).Add<TitleHandoverLink>();
            link.Label("Ask", "", Letters.Second, -215, 0, align: TextAlign.Left).Says(TitleText.Ti_Name_Returning);
            link.Ticket("BtnHandover", "", TicketLook.Middle, 127, 0, true).Says(TitleText.Ti_Takeover);
        });
        book.Add(Folder + "DialogContM_ConfirmName", t =>
        {
            t.Add<TitleUserNameConfirmMain>();
            foreach (var (name, text, y) in ((string, TitleText, float)[])[("User", TitleText.Ti_Name_User, 96), ("Heroine", TitleText.Ti_Name_Heroine, 10)])
            {
                t.Label($"Head{name}", "", Letters.Second, -120, y, align: TextAlign.Right).Says(text);
                t.Sprite($"Line{name}", "Inset", 86, y, 360, 56).Label($"Label{name}", "", Letters.Name, 0, 1);
            }
        });
    }

    static TitleDialog.InputButton Field(TemplateMaker t, string name, TitleText title, float y)
    {
        var (button, label) = t.Field(name, title, 96, y);
        return new() { m_btn = button, m_label = label };
    }
}
