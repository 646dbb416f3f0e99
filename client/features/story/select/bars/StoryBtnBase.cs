using ShownText = Quorel.Engine.Widgets.Label;

namespace Quorel.Features.Story.Select.Bars;

/// <summary>Small buttons that belong to a page of the list, and come and go with it.</summary>
public abstract class StoryBtnBase : Component
{
    [Authored]
    public class Button
    {
        public TouchArea m_collider = null!;

        /// <summary>Adds an action that a press on the button calls, besides the earlier ones.</summary>
        public void SetDelegate(Action? action) =>
            AppClickSoundEventClick.Get(m_collider.Object).Click += _ => action?.Invoke();
    }

    [Authored]
    public sealed class ButtonLabel : Button
    {
        public ShownText m_label = null!;

        public void SetLabel(string label) => m_label.Text = label;
    }

    [Authored]
    public sealed class ButtonSprite : Button
    {
        public Sprite m_sprite = null!;

        public void SetSprite(string spriteName) => m_sprite.Name = spriteName;
    }

    [Authored]
    public sealed class Label
    {
        public ShownText m_label = null!;

        public void SetLabel(string label) => m_label.Text = label;
    }

    [Authored, Plays("In", "Out", "On", "Off")] protected Animator m_animator = null!;

    public virtual void SetActive(bool enable) => Object.Active = enable;

    public virtual void Play(string animeName, ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        Object.Active = true;
        var animator = AnimatorHelper.Get(m_animator);
        animator.Stop();
        animator.Play(animeName, finishDel, updateDel);
    }
}
