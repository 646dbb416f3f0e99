/*
 * Shows how many unread episodes each kind of story has, and starts a change of page when a tab is
 * pressed. OnAwake comes first: it connects the tabs to the caller's page coroutine and fills in
 * the counts from the user's data. A press doesn't light a tab by itself; that happens only
 * through SetSprite, which remembers how to put the lit tab out again. In and Out play the
 * animations that bring the tabs in and take them away.
 */
using Quorel.Features.Story.Select.Panels;

namespace Quorel.Features.Story.Select.Bars;

/// <summary>The tabs for the five kinds of stories, each with the number of unread episodes.</summary>
public sealed class StoryCtrlTabR : Component
{
    [Authored]
    public sealed class Button
    {
        [Authored]
        public sealed class Pop
        {
            public Label m_label = null!;

            SceneObject m_ctrlPop => m_label.Object.Parent!;

            public void Show(int count) => StoryRows.ShowNumber(m_ctrlPop, m_label, count);
        }

        /// <summary>The indexes of the caption's colours.</summary>
        const int UnlitColorIndex = 0, LitColorIndex = 2;

        public TouchArea m_collider = null!;
        public Sprite m_sprite = null!;
        public UILabelColorContainer m_caption = null!;
        public Pop m_pop = null!;

        /// <summary>
        /// The action is added with +=, so after a second call for the same tab one press would run
        /// both actions.
        /// </summary>
        public void SetDelegate(Action action) => AppClickSoundEventTab.Get(m_collider.Object).Click += _ => action();

        /// <summary>
        /// The caption's colour follows from the sprite's name: CommonTabButton.Tab_OnSpriteName
        /// gives colour 2, and any other name gives colour 0.
        /// </summary>
        public void SetSprite(string spriteName)
        {
            m_sprite.Name = spriteName;
            bool isLit = spriteName == CommonTabButton.Tab_OnSpriteName;
            m_caption.ApplyColor(isLit ? LitColorIndex : UnlitColorIndex);
        }
    }

    [Authored, Plays("In", "Out", "On", "Off")] Animator m_animator = null!;
    [Authored]
    Button m_tabRBtn01 = null!, m_tabRBtn02 = null!, m_tabRBtn03 = null!, m_tabRBtn04 = null!, m_tabRBtn05 = null!;

    // The tabs, by the stories that they lead to.
    Button ActsTab => m_tabRBtn01;
    Button BackstageTab => m_tabRBtn02;
    Button CrossTab => m_tabRBtn03;
    Button LessonStoriesTab => m_tabRBtn04;
    Button EventsTab => m_tabRBtn05;

    /// <summary>Puts out the lit tab; null until a tab has been lit.</summary>
    Action? m_setSpriteDefault;

    public void OnAwake(Func<StoryPageType, IEnumerator> tabClick)
    {
        // Tab and page are new variables in each pass, so each handler keeps its own pair. A press
        // calls tabClick again for a fresh coroutine.
        foreach (var (tab, page) in ((Button, StoryPageType)[])[(ActsTab, StoryPageType.Main01),
            (BackstageTab, StoryPageType.Back01), (CrossTab, StoryPageType.Cross),
            (LessonStoriesTab, StoryPageType.Mini01), (EventsTab, StoryPageType.Event01)])
            tab.SetDelegate(() => Run(tabClick(page)));
        unreadCount();
    }

    void unreadCount()
    {
        // During the tutorial the tabs get 0 and the user's rows aren't read.
        if (AppSceneStory.Instance!.storyTutorialInfo.tutorialFlag)
        {
            Button[] tabs = [ActsTab, BackstageTab, CrossTab, LessonStoriesTab, EventsTab];
            foreach (var tab in tabs) tab.m_pop.Show(0);
            return;
        }
        var user = SysUser.Instance;
        // An unread story counts if at least one of its two cards has a get flag of 1: flags 1 and
        // 0 count, 0 and 0 don't. A list that is null gives 0.
        int crossCount = user.u_story_cross_backstage?.Count(static row =>
            row.read_flag == 0 && (row.cross_card1_get_flag == 1 || row.cross_card2_get_flag == 1)) ?? 0;
        int campCount = user.u_story_camp_backstage?.Count(static row => row.read_flag == 0) ?? 0;
        ActsTab.m_pop.Show(user.u_story_episode?.Count(static row => row.read_flag == 0) ?? 0);
        BackstageTab.m_pop.Show(user.u_story_backstage_episode?.Count(static row => row.read_flag == 0) ?? 0);
        CrossTab.m_pop.Show(crossCount + campCount);
        // The server doesn't keep which of the lessons' stories were read, so none of them counts as new.
        LessonStoriesTab.m_pop.Show(0);
        BadgeEvent();
    }

    public void BadgeEvent() =>
        EventsTab.m_pop.Show(SysUser.Instance.u_story_event_episode?.Count(static row => row.read_flag == 0) ?? 0);

    /// <summary>Lights the tab of a page.</summary>
    public void SetSprite(StoryPageType storyPageType)
    {
        // The earlier tab goes out before the new one is lit. In the other order, a change between
        // two pages of one tab, such as Cross to Camp, would leave that tab unlit.
        m_setSpriteDefault?.Invoke();
        var tab = storyPageType switch
        {
            StoryPageType.Back01 or StoryPageType.Back02 => BackstageTab,
            StoryPageType.Cross or StoryPageType.Camp => CrossTab,
            StoryPageType.Mini01 or StoryPageType.Mini02 => LessonStoriesTab,
            StoryPageType.Event01 or StoryPageType.Event02 => EventsTab,
            _ => ActsTab,
        };
        tab.SetSprite(CommonTabButton.Tab_OnSpriteName);
        m_setSpriteDefault = () => tab.SetSprite(CommonTabButton.Tab_OffSpriteName);
    }

    public void In(string animeName, ObjectDelegate? finishDel)
    {
        Object.Active = true;
        var animator = AnimatorHelper.Get(m_animator);
        animator.Stop();
        animator.Play(animeName, finishDel);
    }

    public void Out(string animeName, ObjectDelegate? finishDel)
    {
        var animator = AnimatorHelper.Get(m_animator);
        animator.Stop();
        animator.Play(animeName, tabs =>
        {
            // The object is switched off before finishDel runs, so a callback that calls In leaves
            // the tabs visible.
            Object.Active = false;
            finishDel?.Invoke(tabs);
        });
    }
}
