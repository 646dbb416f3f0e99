namespace Quorel.Features.Story.Select;

/// <summary>The filter for cross and camp stories: one row of buttons for the year, one for the kind.</summary>
public sealed class DialogContMStoryFilter : Component
{
    /// <summary>A row of three or four buttons, of which one is lit.</summary>
    [Authored]
    public sealed class Ctrl
    {
        public CommonSortButton m_btn01 = null!, m_btn02 = null!, m_btn03 = null!;
        public CommonSortButton? m_btn04;
        CommonSortButton? m_commonSortButton;
        CommonSortButton? LitButton { get => m_commonSortButton; set => m_commonSortButton = value; }

        public CommonSortButton[] Buttons =>
            m_btn04 == null ? [m_btn01, m_btn02, m_btn03] : [m_btn01, m_btn02, m_btn03, m_btn04];

        public void Setup(Action<int> onPress)
        {
            foreach (var button in Buttons)
                button.SetDelegate(_ =>
                {
                    SelectButton(button);
                    onPress(button.Value);
                });
        }

        /// <summary>Lights the button with this value. Nothing changes when no button has it.</summary>
        public void Init(int value)
        {
            if (Array.Find(Buttons, button => button.Object.Active && button.Value == value) is { } chosenButton)
                SelectButton(chosenButton);
        }

        void SelectButton(CommonSortButton button)
        {
            LitButton?.EnableButtonColor(false);
            LitButton = button;
            button.EnableButtonColor(true);
        }
    }

    [Authored] Ctrl m_ctrl01 = null!, m_ctrl02 = null!;

    Ctrl YearButtons => m_ctrl01;
    Ctrl KindButtons => m_ctrl02;

    /// <summary>Labels the buttons with the years in which there were stories, and hides the rest.</summary>
    public void SetYears(int[] years)
    {
        var buttons = YearButtons.Buttons;
        for (int i = 1; i < buttons.Length; i++)
        {
            buttons[i].Object.Active = i <= years.Length;
            if (i > years.Length) continue;
            int firstYearIndex = Math.Max(0, years.Length - (buttons.Length - 1));
            int year = years[firstYearIndex + i - 1];
            var yearButton = (StoryFilterButtonConditions)buttons[i];
            yearButton.m_filterConditions = (StoryData.EnumCrossConditions)year;
            yearButton.SetLabel(AppSceneStory.Instance!.storyUtil.NameOfYear(year));
        }
    }

    /// <param name="onYearChosen">Called with the chosen year, or 0 for all.</param>
    /// <param name="onKindChosen">Called with the chosen kind, or 0 for all.</param>
    public void Setup(Action<int> onYearChosen, Action<int> onKindChosen)
    {
        YearButtons.Setup(onYearChosen);
        KindButtons.Setup(onKindChosen);
    }

    public void Init(int year, int kind)
    {
        YearButtons.Init(year);
        KindButtons.Init(kind);
    }
}
