using Quorel.Engine.Layout;
using TesselLib;

namespace Quorel.Features.Story;

/// <summary>A troupe, with a button for each of its people.</summary>
public abstract class StoryChr01ItemMain : Component
{
    /// <summary>A person or a chorus.</summary>
    [Authored] public sealed class Button
    {
        /// <summary>New episodes.</summary>
        [Authored] public sealed class CtrlPop
        {
            public SceneObject m_gameObject = null!;
            public Label m_label = null!;
        }

        [Authored] public sealed class CtrlButton
        {
            public TouchArea m_collider = null!;
            public Picture m_texture = null!;

            public void SetDelegate(Action? action) => AppClickSoundEventClick.Get(m_collider.Object).Click += _ => action?.Invoke();
        }

        public CtrlPop m_pop = null!;
        public CtrlButton m_button = null!;
    }

    const float Wide = 214, Narrow = 178;

    [Authored] protected WidgetColorContainer m_titleColorContainer = null!;
    [Authored] protected Label m_labelTitle = null!;
    [Authored] public Button[] m_chrButton = [];
    [Authored] Grid m_places = null!;

    /// <param name="ids">People, or troupes whose choruses are meant.</param>
    /// <param name="countNew">Of one of them.</param>
    protected void Show(int groupId, IReadOnlyList<int> ids, Func<int, Texture?> pictureOf, Func<int, int> countNew, Action<int> chosen)
    {
        m_labelTitle.Text = AppSceneStory.Instance!.teamInfo.GetValueOrDefault(groupId)?.teamName ?? "";
        m_titleColorContainer.ApplyColor(groupId - 1);
        for (int i = 0; i < m_chrButton.Length; i++)
        {
            var (pop, button) = (m_chrButton[i].m_pop, m_chrButton[i].m_button);
            button.m_collider.Object.Active = i < ids.Count;
            if (i >= ids.Count) continue;
            int id = ids[i];
            button.m_texture.Texture = pictureOf(id);
            StoryRows.ShowNumber(pop.m_gameObject, pop.m_label, countNew(id));
            button.SetDelegate(() => chosen(id));
        }
        // Five have more room than six.
        m_places.CellWidth = ids.Count < m_chrButton.Length ? Wide : Narrow;
        m_places.Arrange();
    }
}
