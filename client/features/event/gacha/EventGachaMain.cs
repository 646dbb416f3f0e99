using PlayType = Quorel.Features.Event.Gacha.AppSceneEventGacha.PlayType;

namespace Quorel.Features.Event.Gacha;

/// <summary>The machine at the left, and what is still in one of its slots at the right.</summary>
public sealed class EventGachaMain : ScreenPage
{
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_point = null!, m_boxName = null!, m_boxCount = null!;
    [Authored] Sprite m_boxIcon = null!;
    [Authored] PlayGachaButton m_btnOne = null!, m_btnMany = null!;
    [Authored] SceneObject m_linkPebblo = null!;
    [Authored, Plays("Away", "Rest", "Enter", "Turn", "Cough", "Refill")] Animator m_booth = null!;
    [Authored] EventGachaGlobe m_machine = null!;

    /// <summary>A button that draws capsules. It says how many come out and what they cost.</summary>
    public sealed class PlayGachaButton : CommonButton
    {
        [Authored] Label m_text = null!, m_price = null!;

        public void Show(string text, long price, bool canPlay)
        {
            m_text.Text = text;
            m_price.Text = $"{price:#,0}";
            Enable(canPlay);
        }
    }

    static readonly Sys.PebbponBox[] s_boxes = [Sys.PebbponBox.Red, Sys.PebbponBox.Blue, Sys.PebbponBox.Yellow];

    /// <summary>What lies in each slot, in the order in which it is shown.</summary>
    readonly Dictionary<Sys.PebbponBox, List<MEventPebbponSheetObject>> m_slotContents = [];
    Sys.PebbponBox m_selectBox;

    public static EventGachaMain Instance { get; private set; } = null!;

    /// <summary>The fruit that marks the chosen slot, and is part of the names of its sprites.</summary>
    public string FruitOfChosenSlot => m_selectBox switch
    {
        Sys.PebbponBox.Blue => "Blueberry",
        Sys.PebbponBox.Yellow => "Lemon",
        _ => "Cherry"
    };
    public string BoxName =>
        (m_selectBox switch
        {
            Sys.PebbponBox.Blue => Ev_Box_Blue,
            Sys.PebbponBox.Yellow => Ev_Box_Yellow,
            _ => Ev_Box_Red
        }).Text();
    public string CountText => $"{LeftCount:#,0}/{TotalCount:#,0}";
    public string PointsText => $"{SysUser.GetRemainingEventPoint(Screen.eventId):#,0}";
    public MEventPebbponSheetObject GetRow(int index) => m_slotContents[m_selectBox][index];

    int LeftCount => m_slotContents[m_selectBox].Sum(Screen.CountLeft);
    int TotalCount => m_slotContents[m_selectBox].Sum(static row => row.max_count);
    static AppSceneEventGacha Screen => AppSceneEventGacha.Instance!;

    public void OnAwake()
    {
        Instance = this;
        StaticMenu.Instance?.SetTitleBarText(Ev_Title04.Text(), Ev_Title08_FlowText01.Text(),
            Ev_Title08_FlowText02.Text(), Ev_Title08_FlowText03.Text());
        AppSceneEventGacha.CreatePebblo(m_linkPebblo);
        ReadSlotContents(putsEmptyLast: true);
        var storedBox = (Sys.PebbponBox)AppSaveDataManager.GetInt(SysString.PEBBPON_BOX_KEY, (int)Sys.PebbponBox.Red);
        ChooseBox(s_boxes.Contains(storedBox) ? storedBox : Sys.PebbponBox.Red);
        m_tab.SelectOneButton((int)m_selectBox - 1);
        foreach (var box in s_boxes) m_tab.SetDelegate((int)box - 1, _ =>
        {
            if (box == m_selectBox) return;
            ChooseBox(box);
            EventGachaDialogManager.Instance!.ChengeBoxTypeDialog(BoxName);
        });
        m_btnOne.SetDelegate(_ => EventGachaDialogManager.Instance!.Play(m_selectBox, PlayType.Singular));
        m_btnMany.SetDelegate(_ => EventGachaDialogManager.Instance!.Play(m_selectBox, PlayType.Multiple));
    }

    /// <summary>
    /// Reads the contents of the slots. With <paramref name="putsEmptyLast"/> used-up things come last, as when the
    /// player enters; during draws they keep their places.
    /// </summary>
    public void ReadSlotContents(bool putsEmptyLast)
    {
        foreach (var box in s_boxes)
        {
            var rows = SysMaster.GetEventPebbponSheetObjectList(Screen.eventId, box, Sys.PebbponType.None) ?? [];
            m_slotContents[box] = putsEmptyLast ? [.. rows.OrderBy(static row => Screen.CountLeft(row) < 1)] : rows;
        }
    }

    void ChooseBox(Sys.PebbponBox box)
    {
        m_selectBox = box;
        AppSaveDataManager.SetInt(SysString.PEBBPON_BOX_KEY, (int)box);
        AppSaveDataManager.Save();
        m_list.Fill(AppSceneEventGacha.GACHA_ITEM_PATH, RowIndexes, AppSceneEventGacha.TagName);
        m_list.OnRefresh();
        ShowSlotAndPrices();
    }

    /// <summary>Updates the page after a draw, and when the slots have been filled again.</summary>
    public void UpdateAfterDraw() => resultDelegate();

    public void resultDelegate()
    {
        m_list.OnChange(RowIndexes);
        ShowSlotAndPrices();
    }

    /// <summary>Lets Pebblo come in when the page is visible.</summary>
    public void LetPebbloIn()
    {
        PlayMachineState("Away");
        Run(EnterWhenVisible());

        IEnumerator EnterWhenVisible()
        {
            while (PageCover.IsOn) yield return null;
            yield return Wait.Seconds(0.3f);
            bool isPebbloStillAway = m_booth.State == "Away";
            if (isPebbloStillAway) PlayMachineState("Enter");
        }
    }

    public void PlayMachineState(string state) => m_booth.Play(state, startProgress: 0);

    int[] RowIndexes => [.. Enumerable.Range(0, m_slotContents[m_selectBox].Count)];

    void ShowSlotAndPrices()
    {
        m_point.Text = PointsText;
        m_boxName.Text = BoxName;
        m_boxCount.Text = CountText;
        m_boxIcon.Name = "Cn_" + FruitOfChosenSlot;
        m_machine.Fill(FruitOfChosenSlot, LeftCount, TotalCount);
        m_btnOne.Show(Ev_Play01.Text(), Screen.PriceOfOne(m_selectBox),
            Screen.PlayGachaFlag(m_selectBox, PlayType.Singular));
        m_btnMany.Show(Ev_Play11.Text(Screen.CountAtOnce(m_selectBox)), Screen.PriceOfMany(m_selectBox),
            Screen.PlayGachaFlag(m_selectBox, PlayType.Multiple));
    }
}
