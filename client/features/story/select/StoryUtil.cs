using FilterChoice = Quorel.Features.Story.Select.StoryUtil.FilterBtn6Class;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Features.Story.Select;

/// <summary>What the lists of stories share: their filters, and the paths of their pictures.</summary>
public sealed class StoryUtil : Component
{
    public enum StoryFilterType { None, Main, Cross, Event, Mini, Back }

    /// <param name="btnValue">What a story must have to be shown; null shows all.</param>
    /// <param name="btnDefault">Whether the button is chosen when a list opens.</param>
    public sealed record FilterBtn6Class(int? btnValue, string btnLabel, bool btnDefault = false);

    /// <param name="Number">The episode's number in the act, such as "Episode 1".</param>
    public readonly record struct EpisodeName(string Act, string Number, string Title);

    const int MaxButtons = 6;
    static readonly Words[] s_years = [Year01, Year02, Year03];

    UIDialog? m_dialogCompany;

    /// <summary>The years in which there were stories of any kind, the earliest first.</summary>
    int[] m_years = [];

    // The choices of the filters. The key is the number of the button, from 1. Where a number is missing, the place of
    // its button stays empty.
    public OrderedDictionary<int, FilterChoice> FilterBtn6Back { get; } =
        new()
        {
            [1] = RarityChoice(Sys.Rarity.N), [2] = RarityChoice(Sys.Rarity.R),
            [4] = RarityChoice(Sys.Rarity.SR), [5] = RarityChoice(Sys.Rarity.SSR), [6] = All
        };
    public OrderedDictionary<int, FilterChoice> FilterBtn6Main { get; } = new()
    {
        [1] = new(btnValue: 1, St_Part01.Text(), btnDefault: true),
        [2] = new(btnValue: 2, St_Part02.Text()),
        [3] = new(btnValue: 3, St_Part03.Text()),
    };
    public OrderedDictionary<int, FilterChoice> FilterBtn6Event { get; private set; } = [];
    public OrderedDictionary<int, FilterChoice> FilterBtn6Mini { get; private set; } = [];

    // The same choices by the stories that they filter.
    public OrderedDictionary<int, FilterChoice> BackstageFilters => FilterBtn6Back;
    public OrderedDictionary<int, FilterChoice> MainStoryFilters => FilterBtn6Main;
    public OrderedDictionary<int, FilterChoice> EventStoryFilters => FilterBtn6Event;
    public OrderedDictionary<int, FilterChoice> LessonStoryFilters => FilterBtn6Mini;

    static FilterChoice All => new(btnValue: null, Common.All.Text(), btnDefault: true);
    static FilterChoice RarityChoice(Sys.Rarity rarity) =>
        new((int)rarity, SysString.GetRarityName((int)rarity));

    /// <summary>
    /// Sets the choices of the filters for event and lesson stories: the years in which there were such stories.
    /// </summary>
    public void SetYearFilters()
    {
        var screen = AppSceneStory.Instance!;
        int[] eventYears = [.. screen.mEventStorInfoList.Values.Select(static story => YearOf(story.opDate))];
        int[] lessonYears = [.. screen.mLessonEpisodeInfo.Values.SelectMany(static episodes => episodes)
            .Select(static episode => YearOf(episode.opDate))];
        m_years = [.. eventYears.Concat(lessonYears).Concat(screen.Data.Years).Distinct().Order()];
        FilterBtn6Event = CreateYearFilters(eventYears);
        FilterBtn6Mini = CreateYearFilters(lessonYears);
    }

    [ForPatches] public void RestFilterBtn6() => SetYearFilters();

    OrderedDictionary<int, FilterChoice> CreateYearFilters(IEnumerable<int> storyYears)
    {
        var years = new OrderedDictionary<int, FilterChoice>();
        foreach (int year in storyYears.Distinct().Order().TakeLast(MaxButtons - 1))
            years[years.Count + 1] = new(year, NameOfYear(year));
        years[years.Count + 1] = All;
        return years;
    }

    public static int YearOf(string date) => AppSceneStory.DateOf(date).Year;

    /// <summary>Returns the name of the calendar year in which stories came out, as filters show it.</summary>
    public string NameOfYear(int year) =>
        Array.IndexOf(m_years, year) is var index && index < s_years.Length ? s_years[index].Text() : $"{year}";

    public OrderedDictionary<int, FilterChoice> getFilterList(StoryFilterType type) => type switch
    {
        StoryFilterType.Main => MainStoryFilters,
        StoryFilterType.Event => EventStoryFilters,
        StoryFilterType.Mini => LessonStoryFilters,
        StoryFilterType.Back => BackstageFilters,
        _ => [],
    };

    public int GetDefaultBtnStoryFilter(StoryFilterType type)
    {
        foreach (var (key, choice) in getFilterList(type)) if (choice.btnDefault) return key;
        return 0;
    }

    /// <param name="chosenButton">The number of the chosen button.</param>
    /// <param name="storyValue">The story's value, to be compared with the button's.</param>
    /// <returns>True when the filter hides the story.</returns>
    public bool CheckHideStory(StoryFilterType type, int chosenButton, int storyValue) =>
        getFilterList(type).TryGetValue(chosenButton, out var choice)
            && choice.btnValue is { } requiredValue && requiredValue != storyValue;

    // Asks which stories to show. The callback gets the number of the button that was chosen with OK.
    [ForPatches] public void InDialogSortMain(int chosenButton, Action<int> callback) =>
        inDialogFilterBtn3(chosenButton, MainStoryFilters, callback);
    public void InDialogSortBack(int chosenButton, Action<int> callback) =>
        inDialogFilterBtn6(chosenButton, BackstageFilters, St_Dialog_Title04, callback);
    public void InDialogSortEvent(int chosenButton, Action<int> callback) =>
        inDialogFilterBtn6(chosenButton, EventStoryFilters, St_Dialog_Title04, callback);
    public void InDialogSortMini(int chosenButton, Action<int> callback) =>
        inDialogFilterBtn6(chosenButton, LessonStoryFilters, St_Dialog_Title05, callback);

    static void inDialogFilterBtn6(int chosenButton,
        OrderedDictionary<int, FilterChoice> choices, Words title, Action<int> callback) =>
        OpenFilterDialog("Prefab/UI/Dialog/DialogContM_FilterBtn6", title, chosenButton, choices, callback);

    static void inDialogFilterBtn3(int chosenButton,
        OrderedDictionary<int, FilterChoice> choices, Action<int> callback) =>
        OpenFilterDialog("Prefab/UI/Dialog/DialogContS_FilterBtn3", St_Dialog_Title01, chosenButton, choices, callback);

    static void OpenFilterDialog(string template, Words title, int chosenButton,
        OrderedDictionary<int, FilterChoice> choices, Action<int> onConfirm)
    {
        var row = UIDialogManager.CreateContent<UIDialogSortBtnItem>(template, AppSceneStory.TagName);
        row.Label.Text = Common.DispCondition.Text();
        for (int i = 0; i < row.buttons.Length; i++)
        {
            int buttonIndex = i;
            row.buttons[i].Object.Active = choices.TryGetValue(i + 1, out var choice);
            if (choice != null) row.buttons[i].SetLabel(choice.btnLabel);
            row.buttons[i].SetDelegate(_ => row.btnOn(buttonIndex));
        }
        // A missing choice leaves its place empty, so that the other buttons stay where they are.
        row.grid.SkipsHidden = false;
        row.grid.Arrange();
        row.btnOn(choices.ContainsKey(chosenButton) ? chosenButton - 1 : 0);
        UIDialogManager.Open(UIDialog.Icon.None, title.Text(), row, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () => onConfirm(row.LitIndex + 1))]);
    }

    /// <summary>Shows the story so far: every act that can be entered.</summary>
    public void InCompany()
    {
        m_dialogCompany ??= UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.Info,
            St_CompanyFootstep.Text(), AppSceneStory.Folder + "DialogContW_TimeAxis", UIDialog.Button.S_Mi,
            [new(SysString.Close)], App.UI.Front, AppSceneStory.TagName);
        m_dialogCompany.In(); // shows the story so far
    }

    public static string PanelPath(int act) => $"Img/StoryPanel01/StoryPanel01_{act:000}.png";
    public static string BackPath(int person) => $"Img/StoryPanel02/StoryPanel02_{person:000}.png";
    public static string EnsemblePath(int team) => $"Img/StoryPanel02/StoryPanel02_Class_{team:000}.png";
    public static string PanelEventPath(int story) => $"Img/StoryPanel03/StoryPanel03_{story:000}.png";

    public static Texture? storyPanelTexture(int id) => Load(PanelPath(id));
    public static Texture? storyBackTexture(int id) => Load(BackPath(id));
    public static Texture? storyMiniTexture(int id) => storyBackTexture(id);
    public static Texture? storyEnsembleTexture(int id) => Load(EnsemblePath(id));
    public static Texture? storyPanelEventTexture(int id) => Load(PanelEventPath(id));

    static Texture? Load(string path) => AppResourceManager.Load<Texture>(path, AppSceneStory.TagName);

    /// <summary>The lines of a text. Lines that the text lacks are empty.</summary>
    public static string[] SplitLines(string? text, int count) =>
        [.. (text ?? "").Split('\n').Concat(Enumerable.Repeat("", count)).Take(count)];

    /// <summary>How an episode of the main story is called. All names are empty when there is no episode.</summary>
    public static EpisodeName NameOf(AppSceneStory.MainStoryInfo? episode)
    {
        string? text = episode == null
            ? ""
            : FixedStringManager.Instance!.GetString(Texts.D_StoryMain, episode.episodeNameId);
        string[] lines = SplitLines(text, count: 3);
        return new(Act: lines[0], Number: lines[1], Title: lines[2]);
    }
}
