/*
 * Fills a fixed row of places with the picture and name of each open act, and with "?" and no
 * picture for the others.
 */
namespace Quorel.Features.Story.Select;

/// <summary>The acts that the player has seen, from left to right.</summary>
public sealed class StorySoFar : Component
{
    [Authored] SceneObject[] m_acts = [];

    protected override void Made()
    {
        var screen = AppSceneStory.Instance!;
        for (int i = 0; i < m_acts.Length; i++)
        {
            // Places past the end of the list get act 0: with three acts, the fourth place does.
            int act = i < screen.mStoryActIdList.Count ? screen.mStoryActIdList.GetAt(i).Key : 0;
            bool isOpen = screen.UserMainStoryActIdList.Contains(act);
            m_acts[i].FindFirst<Picture>()!.Texture = isOpen ? StoryUtil.storyPanelTexture(act) : null;
            m_acts[i].FindFirst<Label>()!.Text = isOpen
                ? StoryUtil.NameOf(screen.mMainStoryInfo.GetValueOrDefault(act)?[0]).Act
                : "?";
        }
    }
}
