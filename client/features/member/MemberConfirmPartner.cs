namespace Quorel.Features.Member;

/// <summary>The content of a dialog that asks about cards, or only shows them: the cards with a text.</summary>
public sealed class MemberConfirmPartner : MemberConfirmCards
{
    [Authored] Label labelText = null!;

    public void OnStart(IReadOnlyList<LevelUpSelectData.SelectCardData> cards, string label)
    {
        labelText.Text = label;
        Show(cards);
    }
}
