namespace Quorel.Features.Member;

/// <summary>Cards with a text about them.</summary>
public sealed class MemberConfirmPartner : MemberConfirmCards
{
    [Authored] Label labelText = null!;

    public void OnStart(IReadOnlyList<int> selectCardIdList, string label)
    {
        labelText.Text = label;
        Show(selectCardIdList);
    }
}
