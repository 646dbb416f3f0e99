namespace Quorel.Ui.Dialog;

/// <summary>An explanation in pages that the player turns, each with a picture and a text.</summary>
public sealed class UIDialogTutorial : Component
{
    const int EnabledColour = 0, DisabledColour = 1;

    [Authored] Picture m_texture = null!;
    [Authored] Label m_labelPage = null!, m_labelMain = null!;

    /// <summary>Leads to the next page, in spite of its name.</summary>
    [Authored] TouchArea m_colBack = null!;
    TouchArea NextPageArea => m_colBack;
    [Authored] WidgetColorContainer? m_widgetContainerBack;
    [Authored] UILabelColorContainer? m_labelContainerBack;
    [Authored] TouchArea m_colClose = null!;

    /// <summary>Leads to the page before, in spite of its name.</summary>
    [Authored] TouchArea m_colNext = null!;
    TouchArea PreviousPageArea => m_colNext;
    [Authored] WidgetColorContainer? m_widgetContainerNext;
    [Authored] UILabelColorContainer? m_labelContainerNext;
    [Authored, Plays("In", "Out")] Animator m_animeMain = null!;

    Action? finishDel;
    int m_currentPageNum = 1;
    string?[] m_path = [], m_explanation = [];
    Tag m_tagName;

    int LastPage => m_explanation.Length;

    /// <param name="paths">A picture for each page; null keeps the last one.</param>
    [ForPatches] public void Init(string?[] paths, string?[] explanations, Tag tagName)
    {
        m_path = paths;
        m_explanation = explanations;
        m_tagName = tagName;
        AppClickSoundEventClick.Get(NextPageArea.Object).Click += _ => TurnPage(pageStep: 1);
        AppClickSoundEventOk.Get(PreviousPageArea.Object).Click += _ => TurnPage(pageStep: -1);
        AppClickSoundEventClose.Get(m_colClose.Object).Click += _ => Out();
        ShowPage();
        Object.Active = false;
    }

    /// <param name="outFinishDel">Called when the pages have closed. The next time they open on the same page.</param>
    [ForPatches] public void In(Action? outFinishDel)
    {
        Object.Active = true;
        Panel.BringToFront(Object);
        finishDel = outFinishDel;
        Play("In", onFinished: null);
    }

    void Out() => Play("Out", () =>
    {
        Object.Active = false;
        finishDel?.Invoke();
    });

    void Play(string state, Action? onFinished)
    {
        AppUICollider.BlockTouches();
        var anime = AnimatorHelper.Get(m_animeMain);
        anime.Stop();
        anime.Play(state, _ =>
        {
            AppUICollider.UnblockTouches();
            onFinished?.Invoke();
        });
    }

    void TurnPage(int pageStep)
    {
        int page = m_currentPageNum + pageStep;
        if (page < 1 || page > LastPage) return;
        m_currentPageNum = page;
        ShowPage();
    }

    void ShowPage()
    {
        bool hasNextPage = m_currentPageNum < LastPage, hasPreviousPage = m_currentPageNum > 1;
        ColourButton(m_widgetContainerBack, m_labelContainerBack, isEnabled: hasNextPage); // "Back" goes on
        ColourButton(m_widgetContainerNext, m_labelContainerNext, isEnabled: hasPreviousPage); // "Next" goes back
        if (m_path[m_currentPageNum - 1] is { } path)
            m_texture.Texture = AppResourceManager.Load<Texture>(path, m_tagName);
        m_labelPage.Text = $"{m_currentPageNum}/{LastPage}";
        if (m_explanation[m_currentPageNum - 1] is { } text) m_labelMain.Text = text;
    }

    static void ColourButton(WidgetColorContainer? widget, UILabelColorContainer? label, bool isEnabled)
    {
        foreach (var colours in (ColorPresets?[])[widget, label])
            colours?.ApplyColor(isEnabled ? EnabledColour : DisabledColour);
    }
}
