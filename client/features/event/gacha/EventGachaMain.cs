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

    /// <summary>Draws, and says how many capsules come out and what they cost.</summary>
    public sealed class PlayGachaButton : CommonButton
    {
        [Authored] Label m_text = null!, m_price = null!;

        public void Show(string text, long price, bool enough)
        {
            (m_text.Text, m_price.Text) = (text, $"{price:#,0}");
            Enable(enough);
        }
    }

    static readonly Sys.PebbponBox[] s_boxes = [Sys.PebbponBox.Red, Sys.PebbponBox.Blue, Sys.PebbponBox.Yellow];

    /// <summary>What lies in each slot, in the order in which it is shown.</summary>
    readonly Dictionary<Sys.PebbponBox, List<MEventPebbponSheetObject>> m_sheets = [];
    Sys.PebbponBox m_selectBox;

    public static EventGachaMain Instance { get; private set; } = null!;

    /// <summary>The fruit on the chosen slot, which is part of the names of its sprites.</summary>
    public string Fruit => m_selectBox switch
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
    public string Count => $"{Left:#,0}/{Total:#,0}";
    public string Points => $"{SysUser.GetRemainingEventPoint(Scene.eventId):#,0}";
    public MEventPebbponSheetObject At(int index) => m_sheets[m_selectBox][index];

    int Left => m_sheets[m_selectBox].Sum(Scene.Left);
    int Total => m_sheets[m_selectBox].Sum(static row => row.max_count);
    static AppSceneEventGacha Scene => AppSceneEventGacha.Instance!;

    public void OnAwake()
    {
        Instance = this;
        StaticMenu.Instance?.SetTitleBarText(Ev_Title04.Text(), Ev_Title08_FlowText01.Text(),
            Ev_Title08_FlowText02.Text(), Ev_Title08_FlowText03.Text());
        AppSceneEventGacha.PutPebblo(m_linkPebblo);
        SortSheets(emptyLast: true);
        var stored = (Sys.PebbponBox)AppSaveDataManager.GetInt(SysString.PEBBPON_BOX_KEY, (int)Sys.PebbponBox.Red);
        Choose(s_boxes.Contains(stored) ? stored : Sys.PebbponBox.Red);
        m_tab.SelectOneButton((int)m_selectBox - 1);
        foreach (var box in s_boxes) m_tab.SetDelegate((int)box - 1, _ =>
        {
            if (box == m_selectBox) return;
            Choose(box);
            EventGachaDialogManager.Instance!.ChengeBoxTypeDialog(BoxName);
        });
        m_btnOne.SetDelegate(_ => EventGachaDialogManager.Instance!.Play(m_selectBox, PlayType.Singular));
        m_btnMany.SetDelegate(_ => EventGachaDialogManager.Instance!.Play(m_selectBox, PlayType.Multiple));
    }

    /// <summary>
    /// Reads the contents of the slots. With <paramref name="emptyLast"/> used-up things come last, as when the player
    /// enters; during draws they keep their places.
    /// </summary>
    public void SortSheets(bool emptyLast)
    {
        foreach (var box in s_boxes)
        {
            var rows = SysMaster.GetEventPebbponSheetObjectList(Scene.eventId, box, Sys.PebbponType.None) ?? [];
            m_sheets[box] = emptyLast ? [.. rows.OrderBy(static row => Scene.Left(row) < 1)] : rows;
        }
    }

    void Choose(Sys.PebbponBox box)
    {
        m_selectBox = box;
        AppSaveDataManager.SetInt(SysString.PEBBPON_BOX_KEY, (int)box);
        AppSaveDataManager.Save();
        m_list.OnStart(AppSceneEventGacha.GACHA_ITEM_PATH, Rows, AppSceneEventGacha.TagName);
        m_list.OnRefresh();
        ShowNumbers();
    }

    /// <summary>Updates the page after a draw, and when the slots have been filled again.</summary>
    public void resultDelegate()
    {
        m_list.OnChange(Rows);
        ShowNumbers();
    }

    /// <summary>Lets Pebblo come in when the page is visible.</summary>
    public void Enter()
    {
        Machine("Away");
        Run(Comes());

        IEnumerator Comes()
        {
            while (PageCover.IsOn) yield return null;
            yield return Wait.Seconds(0.3f);
            if (m_booth.State == "Away") Machine("Enter");
        }
    }

    public void Machine(string state) => m_booth.Play(state, 0);

    int[] Rows => [.. Enumerable.Range(0, m_sheets[m_selectBox].Count)];

    void ShowNumbers()
    {
        (m_point.Text, m_boxName.Text, m_boxCount.Text, m_boxIcon.Name) = (Points, BoxName, Count, "Cn_" + Fruit);
        m_machine.Fill(Fruit, Left, Total);
        m_btnOne.Show(Ev_Play01.Text(), Scene.Price(m_selectBox), Scene.PlayGachaFlag(m_selectBox, PlayType.Singular));
        m_btnMany.Show(Ev_Play11.Text(Scene.Many(m_selectBox)), Scene.PriceOfMany(m_selectBox),
            Scene.PlayGachaFlag(m_selectBox, PlayType.Multiple));
    }
}
