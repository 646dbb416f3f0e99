using Quorel.Features.Cards;
using Quorel.Ui.List;

namespace Quorel.Features.Work;

/// <summary>The places of the town at the left, and at the right the two who will work.</summary>
public sealed class ArbeitUnitSelMain : Component
{
    public const string Path = "Prefab/UI/ArbeitUnitSel/ArbeitUnitSel";
    public const int AreaId = 1;

    [Authored] public sealed class Slot
    {
        public UICard m_card = null!;
        public SceneObject m_change = null!;
        public Sprite m_plate = null!;
        public Label m_charaName = null!;
    }

    [Authored] CommonAnimatorObject m_spotList = null!, m_member = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Slot[] m_slot = [];
    [Authored] Label m_relation = null!, m_campaign = null!;
    [Authored, Plays("Beat", "Off")] Animator m_heart = null!;
    [Authored] SceneObject m_pop = null!;
    [Authored] CommonButton m_support = null!, m_start = null!;

    const float CampaignTurn = 4;

    UIDialogSelectActorArbeit? m_picker;
    ArbeitTalksHeard? m_talks;
    int m_selected, m_campaignIndex;
    float m_campaignTime;
    (long?, long?) m_before;

    public static ArbeitUnitSelMain Current => AppSceneArbeitUnitSel.Instance!.Main;
    public ArbeitUnitSelData Data { get; private set; } = null!;

    static long?[] Pair => SysUser.getWorkDeck() ?? new long?[2];

    /// <summary>Who stands in the slot; 0 for nobody.</summary>
    public int CharaOf(int slot) => SysUser.GetCardObject(Pair[slot] ?? UICard.NoNumber) is { } card ? SysMaster.GetCardObject(card.card_id)?.chara_id ?? 0 : 0;

    public void Create()
    {
        if (SysUser.User.u_deck_workspot is not { Length: > 0 }) SysUser.User.u_deck_workspot = [new() { deck_no = 1, deck_name = "1" }];
        m_before = (Pair[0], Pair[1]);
        Data = new(AreaId, AppSceneArbeitUnitSel.TagName);
        m_pop.Active = Data.Campaigns.Count > 0;
        if (m_pop.Active) m_campaign.Text = Data.Campaigns[0];
        for (int i = 0; i < m_slot.Length; i++)
        {
            int slot = i;
            foreach (var touched in (SceneObject[])[m_slot[i].m_card.Object, m_slot[i].m_change]) AppClickSoundEventClick.Get(touched).Click += _ => Pick(slot);
            LongTapHelper.Get(m_slot[i].m_card.Object).OnLongTap = () =>
            {
                if (SysUser.GetCardObject(Pair[slot] ?? UICard.NoNumber) is { } card) StaticDialog.CardDetail_InUserCard(card);
            };
        }
        m_support.SetDelegate(_ => (m_talks ??= new(Data)).In(CharaOf(0)));
        Refresh();
    }

    public void AddBtnStartEvent(Action action) => m_start.SetDelegate(_ => action());

    public void UIIn(Action? finish)
    {
        m_spotList.In(null, true);
        m_member.In(finish, true);
    }

    public void UIOut(Action? finish)
    {
        AppUICollider.On();
        m_spotList.Out(null, true);
        m_member.Out(finish, true);
    }

    /// <summary>Without a shift everybody stays where they were.</summary>
    public void Reset() => SysUser.SetUnitArray(Sys.UnitType.Work, 1, [m_before.Item1, m_before.Item2]);

    /// <summary>Tells the server who goes, and then they go.</summary>
    public static void GoToWork(Action? gone = null)
    {
        AppUICollider.On();
        SysRequestWork.Deck([Pair[0] ?? 0, Pair[1] ?? 0], SysRequest.Then(() =>
        {
            gone?.Invoke();
            AppSceneArbeit.Open(AreaId, [Pair[0] ?? 0, Pair[1] ?? 0]);
        }));
    }

    void Pick(int slot)
    {
        m_selected = slot;
        m_picker ??= UIDialogManager.CreateSelectActorArbeit(Picked, null, App.UI.Front, AppSceneArbeitUnitSel.TagName);
        m_picker.In(Pair[slot] is > 0 and { } card ? card : UIDialogMemberChange.SelectNone, Sys.UnitType.Work, 0);
    }

    void Picked(long card)
    {
        SysUser.PutIntoUnit(Sys.UnitType.Work, 1, m_selected, card);
        Refresh();
    }

    void Refresh()
    {
        bool ready = true;
        for (int i = 0; i < m_slot.Length; i++)
        {
            int chara = CharaOf(i);
            ready &= chara > 0;
            m_slot[i].m_card.Init(Pair[i], AppSceneArbeitUnitSel.TagName, Sys.UnitType.Work, false);
            m_slot[i].m_plate.Object.Active = chara > 0;
            m_slot[i].m_charaName.Text = chara > 0 ? SysString.GetCharaFullName(chara) : "";
        }
        m_relation.Text = Data.GetRelationText(CharaOf(0), CharaOf(1));
        m_heart.Play(ready ? "Beat" : "Off", 0);
        m_list.OnStart(ArbeitUnitSelItemMain.Path, [.. Enumerable.Range(0, Data.Spots.Count)], AppSceneArbeitUnitSel.TagName);
        if (ready) m_start.Enable();
        else m_start.Disable();
    }

    protected override void Tick(float step)
    {
        if (Data.Campaigns.Count < 2 || (m_campaignTime += step) < CampaignTurn) return;
        m_campaignTime = 0;
        m_campaign.Text = Data.Campaigns[m_campaignIndex = (m_campaignIndex + 1) % Data.Campaigns.Count];
    }
}
