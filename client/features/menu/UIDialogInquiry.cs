/*
 * Lets the player pick a topic and then opens an email with that topic as its subject. Additional
 * must run once after the dialog is created: it finds the form, connects the boxes and locks the
 * mail button. ChooseTopic stores the subject and unlocks the button, and WriteMail uses what was
 * stored. UIDialogSupport keeps one instance and brings it in again, so the choice lasts between
 * visits.
 */
using Words = Quorel.Text.FixedStringAppStringSupport.ID;

namespace Quorel.Features.Menu;

/// <summary>
/// The dialog that prepares an email to the makers of the game. The player must choose a topic before the email opens.
/// </summary>
public sealed class UIDialogInquiry : UIDialog
{
    const int NormalColour = 0, DisabledColour = 1;

    UIDialogSupportContact m_mailForm = null!;
    Sprite? _nowBtnSprite;
    Sprite? ChosenBox { get => _nowBtnSprite; set => _nowBtnSprite = value; }
    string m_currentTitle = "";

    public void Additional()
    {
        m_mailForm = ui!.FindFirst<UIDialogSupportContact>()!;
        // The boxes, their touch areas and the topic texts go together by index, so the sprites
        // must be at least as many as the areas, and the text IDs must follow one another from
        // Su_Co_Check01. Area 2, for example, takes the ID two after it.
        for (int i = 0; i < m_mailForm.checkBtnCol.Length; i++)
        {
            var box = m_mailForm.checkBtnSprite[i];
            var topicName = Su_Co_Check01 + i;
            // Handlers are added here, not replaced, so a second call would make each tap count
            // twice.
            AppClickSoundEventClick.Get(m_mailForm.checkBtnCol[i].Object).Click += _ => ChooseTopic(box, topicName);
        }
        TouchEvents.Of(m_mailForm.buttonCol).Click += _ => WriteMail();
        EnableMail(isEnabled: false);
    }

    void ChooseTopic(Sprite box, Words topic)
    {
        m_currentTitle = SysString.GetSupport(topic) ?? "";
        // The old box is emptied before the new one is ticked; in the other order, tapping the
        // chosen box again would leave it empty.
        if (ChosenBox != null) ChosenBox.Name = SpriteNames.EmptyBox;
        box.Name = SpriteNames.TickedBox;
        ChosenBox = box;
        EnableMail(isEnabled: true);
    }

    void EnableMail(bool isEnabled)
    {
        // Locks the touch area as well as greying the button, which keeps WriteMail from running
        // with an empty subject.
        m_mailForm.buttonCol.Enabled = isEnabled;
        int colour = isEnabled ? NormalColour : DisabledColour;
        m_mailForm.baseBtn.ApplyColorIndex = colour;
        m_mailForm.buttonLabel.ApplyColorIndex = colour;
    }

    void WriteMail()
    {
        var device = Scene.Current.Device;
        var player = SysUser.Instance;
        string body = Su_Mail_Text01.Text()
            + Su_Mail_Text02.Text(player.player_name, player.public_id.ToString(CultureInfo.InvariantCulture),
                device.Model, device.System);
        // The last argument is the fallback for when no email can be written: the body goes to the
        // clipboard, and a notice gives the address.
        PluginManager.Write(Sys.MailAddress, m_currentTitle, body, () =>
        {
            PluginManager.ClipboardCopy(body);
            UIDialogManager.Tell(Icon.Info, Su_NoMail_Title.Text(), Su_NoMail_Text.Text(Sys.MailAddress),
                AppTag.Dynamic, ui: App.UI.System);
        });
    }
}

/// <summary>
/// The content of <see cref="UIDialogInquiry"/>: a box for each topic, and the button that opens the email.
/// </summary>
public sealed class UIDialogSupportContact : Component
{
    [Authored] public Sprite[] checkBtnSprite = [];
    [Authored] public TouchArea[] checkBtnCol = [];
    [Authored] public TouchArea buttonCol = null!;
    [Authored] public UILabelColorContainer buttonLabel = null!;
    [Authored] public WidgetColorContainer baseBtn = null!;
}
