namespace Quorel.Features.Story;

/// <summary>Leads through a choice, from its buttons to the line that follows.</summary>
public sealed class StoryChoiceManager : Component
{
    public enum ChoiceStatus { _kNone, _kWaitInput, _kClear, _kNextCommand }

    /// <summary>"Out" when the text window and the menu bar stay away after the choice.</summary>
    string _arg2 = "";

    public ChoiceStatus choiceStatus { get; set; } = ChoiceStatus._kWaitInput;

    /// <summary>What the player has answered, until the history takes it over with the next page.</summary>
    public string Answer { get; set; } = "";

    public void setChoiceStatusNone() => choiceStatus = ChoiceStatus._kNone;
    public void setSelectionStatusWaitInupt() => choiceStatus = ChoiceStatus._kWaitInput;
    public void setChoiceStatusClear() => choiceStatus = ChoiceStatus._kClear;
    public void setChoiceStatusNextCommand() => choiceStatus = ChoiceStatus._kNextCommand;

    /// <param name="uiAfterChoice">"Out" when the text window and the menu bar stay away after the choice.</param>
    public void SetSelectionEnd(string uiAfterChoice) => _arg2 = uiAfterChoice;

    /// <summary>
    /// Shows the line that was read last above the buttons, in small letters, since the text window is gone.
    /// </summary>
    public void ShowQuestion()
    {
        const float halfButtonHeight = 27, gapAboveButton = 6, plateMargin = 16;
        var engine = StoryEngine.Current;
        var history = engine.historyManager.historyDataDictionary;
        var page = engine.storyMain;
        var lastPage = history.GetValueOrDefault(history.Count - 1);
        page.choiceQuestion.Active = lastPage is { LogLine.Text: not "" };
        if (lastPage == null) return;
        string text = lastPage.LogLine.Text.Replace(StorySetting.kDefaultTextColor, "").Replace('\n', ' ');
        page.choiceAsked.Text = lastPage.LogLine.Name == "" ? text : $"{lastPage.LogLine.Name}: {text}";
        page.choicePlate.Height = page.choiceAsked.Height + plateMargin;
        page.choicePlate.Width = page.choiceAsked.TextWidth + 2 * plateMargin;
        float highestButtonY = engine.choiceList.Max(static button => button.Object.Position.Y);
        page.choiceQuestion.Position = new(0,
            highestButtonY + halfButtonHeight + gapAboveButton + page.choicePlate.Height / 2, 0);
    }

    public sbyte IsWaitChoiceCommand()
    {
        if (choiceStatus == ChoiceStatus._kNone) return StorySetting.kNoWait;
        if (choiceStatus == ChoiceStatus._kClear) Clear();
        return StorySetting.kWait;
    }

    public void Clear()
    {
        setChoiceStatusNextCommand();
        var engine = StoryEngine.Current;
        engine.animationManager.Play(StorySetting.WaitType.Wait, engine.storyMain.choiceAnimator, "Out", () =>
        {
            RemoveButtons();
            bool staysHidden = _arg2 == "Out"; // the text window and the menu
            if (staysHidden)
            {
                setChoiceStatusNone();
                return;
            }
            var ui = engine.storyUIManager;
            ui.IsTextWindowRemovedByScript = false;
            ui.IsMenuBarWanted = true;
            ui.IsTextWindowWanted = true;
            ui.BringInEmptyWindow();
            ui.menuBarIn(setChoiceStatusNone);
        });
    }

    public void RemoveButtons()
    {
        var engine = StoryEngine.Current;
        foreach (var button in engine.choiceList) engine.DestroyStageObject(button.Object);
        engine.choiceList.Clear();
    }
}
