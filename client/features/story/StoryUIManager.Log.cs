using System.Collections;
using Quorel.Ui.List;
using Texts = Quorel.Text.FixedStringAppStringStoryMain.ID;

namespace Quorel.Features.Story;

// What was read so far, and who said it. Voices can be heard again.
public sealed partial class StoryUIManager
{
    const string LogItemPath = "Prefab/UI/StoryMain/DialogContL_StoryLog_Item.prefab", ListPath = "Prefab/UI/Dialog/DialogContL_Scroll_V";

    /// <summary>More entries than fit into the window: the list opens at the newest ones.</summary>
    const int Fitting = 3;

    readonly SortedDictionary<int, StoryHistoryManager.HistoryData> datas = [];
    readonly List<int> m_entries = [];
    UIDialog? _uiDialogHistory;
    UIDialogScrollView? _historyUIDialogScrollView;
    Template? _storyLogTemplate;
    Routine? voiceRoutine;
    int _voicePlayIndex = -1;

    /// <summary>On the row that shows whoever is heard. Rows come and go with the list.</summary>
    Animator? m_voiceLight;

    public string? _voiceLabel { get; private set; }

    static string Tag => AppSceneStoryMain.TagName;

    public void makeHistoryIn()
    {
        if (!chkPlayingScenario() || !isHistoryLog) return;
        autoOff(true);
        Collect();
        if (_uiDialogHistory == null) MakeLog();
        var list = _historyUIDialogScrollView!.scrollViewCamera!;
        list.IsReverse = datas.Count > Fitting;
        list.OnFilter(datas.Count, true);
        _uiDialogHistory!.In();
    }

    void Collect()
    {
        datas.Clear();
        StoryHistoryManager.HistoryData? last = null;
        foreach (var (place, one) in Engine.historyManager.historyDataDictionary)
        {
            if (one.Read.Text == "" || last != null && (last.Read.Name, last.Read.Text) == (one.Read.Name, one.Read.Text)) continue;
            datas[place] = last = one;
        }
        m_entries.Clear();
        m_entries.AddRange(datas.Keys);
    }

    void MakeLog()
    {
        _uiDialogHistory = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.None, Texts.Stm_Dilog_Title02.Text(), ListPath,
            UIDialog.Button.S_Mi,
            UIDialog.ButtonLabel.Close, _ => CloseLog(), App.UI.Front, Tag);
        _uiDialogHistory.Object.Name = "uiDialogHistory";
        _historyUIDialogScrollView = _uiDialogHistory.ui!.First<UIDialogScrollView>()!;
        _historyUIDialogScrollView.EnableBlankText(false);
        _historyUIDialogScrollView.TakeRoomAbove();
        _historyUIDialogScrollView.scrollViewCamera!.OnStart(LogItemPath, datas.Count, Tag, setupItem, null);
    }

    void CloseLog()
    {
        if (_voiceLabel != null) Engine.soundManager.voiceOff(_voiceLabel);
        _uiDialogHistory!.Out();
    }

    void setupItem(int index, SceneObject item)
    {
        item.Name = $"history_{index}";
        int key = m_entries[index];
        var (entry, view) = (datas[key], item.First<StoryLogItemMain>()!);
        var (name, plate, text) = entry.Read;
        var colour = StoryNamePlate.OnPaper(plate);
        view.nameUILabel.Text = $"[{colour.R:X2}{colour.G:X2}{colour.B:X2}]{name}[-]";
        view.nameUILabel.Object.Active = name != "";
        view.textUILabel.Text = text;
        view.lines.Arrange();
        view.btnVoice.Active = entry._historyVoiceLabel != "";
        if (entry._historyVoiceLabel == "") return;
        bool heard = key == _voicePlayIndex && IsHeard(entry);
        view.btnVoiceAnimator.Play(heard ? "On" : "Off");
        if (heard) m_voiceLight = view.btnVoiceAnimator;
        TouchEvents.Of(view.btnVoice).Click = _ => SayAgain(key, entry, view.btnVoiceAnimator);
    }

    static bool IsHeard(StoryHistoryManager.HistoryData entry) =>
        Engine.currentCueList.Values.Any(player => player.label == entry._historyVoiceLabel && player.isPlaying);

    void SayAgain(int key, StoryHistoryManager.HistoryData entry, Animator button)
    {
        voiceRoutine?.Stop();
        m_voiceLight?.Play("Off");
        _voicePlayIndex = key;
        Engine.soundManager.voiceAllOff();
        m_voiceLight = button;
        button.Play("On");
        var players = Engine.soundManager.SoundPlay(new() { mVoice = entry._historyVoiceLabel }, StorySetting.kSoundVoice, false);
        voiceRoutine = Run(logVoiceEndCheck(players, () => m_voiceLight.Play("Off")));
        _voiceLabel = entry._historyVoiceLabel;
    }

    static IEnumerator logVoiceEndCheck(List<StorySoundPlayer> players, Action action)
    {
        foreach (var player in players)
            while (player.isPlaying) yield return null;
        action();
    }
}
