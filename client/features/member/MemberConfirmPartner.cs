namespace Quorel.Features.Member;

/// <summary>Cards with a text about them.</summary>
public sealed class MemberConfirmPartner : MemberConfirmCards
{
    [Authored] Label labelText = null!;

    public void OnStart(IReadOnlyList<LevelUpSelectData.SelectCardData> cards, string label)
    {
        labelText.Text = label;
        Show(cards);
    }
}
