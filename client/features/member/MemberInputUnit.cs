namespace Quorel.Features.Member;

/// <summary>A unit's name, which a tap lets the player change.</summary>
public sealed class MemberInputUnit : Component
{
    public const string Path = "Prefab/UI/Member/DialogContS_InputUnit";

    [Authored] Label unitName = null!;
    [Authored] TouchArea inputBase = null!;

    Action<string, string> m_onEdit = static (_, _) => { };
    string m_name = "";

    /// <param name="onEdit">Called when the player wants to change the name, with the present name and the letters that
    /// were typed before the field was clicked.</param>
    public void OnStart(Action<string, string> onEdit)
    {
        m_onEdit = onEdit;
        AppClickSoundEventClick.Get(inputBase.Object).Click += _ => onEdit(m_name, "");
    }

    public void OnSet(string name) => unitName.Text = Label.EscapeColourCodes(m_name = name);

    protected override void AfterTick(float step)
    {
        if (UIDialogUIInput.GetTypedText(inputBase) is not "" and var typedText) m_onEdit(m_name, typedText);
    }
}
