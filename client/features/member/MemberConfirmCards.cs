using Comm.Core.Api.GenericObjects.User;
using Quorel.Engine.Layout;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

/// <summary>The cards that a question is about.</summary>
public abstract class MemberConfirmCards : Component
{
    [Authored] Grid m_grid = null!;
    [Authored] Label m_labelCardNum = null!;

    protected void Show(IReadOnlyList<int> cardIds)
    {
        m_labelCardNum.Text = $"{cardIds.Count}/{LevelUpSelectData.MaxSelect}";
        foreach (int id in cardIds.Take(LevelUpSelectData.MaxSelect))
        {
            var place = new SceneObject("Card", m_grid.Object);
            AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, place, MemberManager.TagName).Get<UICardIcon>()!.Show(id, MemberManager.TagName);
        }
        m_grid.Arrange();
    }
}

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

/// <summary>Cards that are to be sold, and the coins after it.</summary>
public sealed class MemberConfirmSale : MemberConfirmCards
{
    [Authored] Label coinNum = null!;

    public void OnStart(IReadOnlyList<UCardObject> selectUCardObjList, int addCoin)
    {
        coinNum.Text = $"{MemberManager.Instance!.CoinAfter(addCoin):N0} ({MemberColour.Changed}+{addCoin:N0}{MemberColour.Plain})";
        Show([.. selectUCardObjList.Select(static card => card.card_id)]);
    }
}

/// <summary>Cards that change between company and waiting room, and how full both will be.</summary>
public sealed class MemberConfirmMove : MemberConfirmCards
{
    /// <summary>Where the cards come from.</summary>
    public enum DialogType { MemberList, StorageList }

    [Authored] Label m_labelText = null!, m_labelMemberNum = null!, m_labelStorageNum = null!;

    public void OnStart(IReadOnlyList<int> selectCardIdList, DialogType dialogType)
    {
        var (house, to) = (MemberManager.Instance!, dialogType == DialogType.StorageList ? selectCardIdList.Count : -selectCardIdList.Count);
        m_labelText.Text = SysString.GetMember(dialogType == DialogType.StorageList ? Words.Mb_Text11 : Words.Mb_Text10) ?? "";
        m_labelMemberNum.Text = Line(house.MemberCardCount + to, house.MaxPossessionMember, to);
        m_labelStorageNum.Text = Line(house.StorageCardCount - to, house.MaxPossessionStorage, -to);
        Show(selectCardIdList);
    }

    static string Line(int count, int most, int change)
    {
        string colour = change > 0 ? MemberColour.Changed : MemberColour.Cost;
        return $"{colour}{count}{MemberColour.Plain}/{most}({colour}{(change > 0 ? "+" : "−")}{Math.Abs(change)}{MemberColour.Plain})";
    }
}
