/*
 * Plays the animations of one stage effect and remembers which was started last. The five methods
 * from In to Off all go through Play, which notes the type, restarts the animator and, at the end,
 * calls the caller's action and then clears IsAnimePlaying. Position, mirroring, filter and sound
 * sheets are set independently of the animation.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Stage;

/// <summary>An effect on the stage: weather, light, smoke.</summary>
public sealed class StoryEffectMain : Component
{
    public enum EffectAnimeTypeEnum { None, In, InOut, Out, On, Off }

    [Authored, Plays("In", "InOut", "Out", "On", "Off")] Animator m_animator = null!;
    [Authored] SoundPlayerEffectSe? m_soundPlayerEffectSe;

    /// <summary>Darkens the stage behind the effect.</summary>
    [Authored] SceneObject? m_filter;

    /// <summary>Whether an animation plays; always false while the effect is hidden.</summary>
    public bool IsAnimePlaying { get => field && Object.ActiveInScene; set; }
    /// <summary>
    /// None until the first Play; afterwards it keeps the last type that was started, even when
    /// that animation has ended.
    /// </summary>
    public EffectAnimeTypeEnum EffectAnimeType { get; private set; }
    public Animator Animator => m_animator;
    public bool IsFilter => m_filter is { Active: true };

    public void In(Action? action) => Play(EffectAnimeTypeEnum.In, action);
    public void InOut(Action? action) => Play(EffectAnimeTypeEnum.InOut, action);
    public void Out(Action? action) => Play(EffectAnimeTypeEnum.Out, action);
    public void On(Action? action) => Play(EffectAnimeTypeEnum.On, action);
    public void Off(Action? action) => Play(EffectAnimeTypeEnum.Off, action);

    public void SetPosition(StoryLayerData storyLayerData_)
    {
        Object.Position = new(ParseNumber(ref storyLayerData_.mX),
            ParseNumber(ref storyLayerData_.mY), ParseNumber(ref storyLayerData_.mZ));

        static float ParseNumber(ref string cell)
        {
            // A blank cell counts as 0. Because the cell is passed by reference, the "0" is also
            // stored in storyLayerData_. Any other text that isn't a number makes float.Parse
            // throw.
            if (cell.IsNullOrWhiteSpace()) cell = "0";
            return float.Parse(cell, CultureInfo.InvariantCulture);
        }
    }

    /// <param name="sideways">"On" to mirror the effect from left to right.</param>
    /// <param name="upsideDown">"On" to mirror the effect from top to bottom.</param>
    public void SetLocalScale(string sideways, string upsideDown) =>
        Object.Scale = new(sideways == "On" ? -1 : 1, upsideDown == "On" ? -1 : 1, 1);

    public void SetFilter(bool active)
    {
        if (m_filter != null) m_filter.Active = active;
    }

    public void SetcueSheet(SoundPlayerEffectSe.CueSheetSet[] cueSheetSet) =>
        m_soundPlayerEffectSe?.SetcueSheet(cueSheetSet);

    void Play(EffectAnimeTypeEnum type, Action? action)
    {
        EffectAnimeType = type;
        IsAnimePlaying = true;
        // The enum member's name is the animator state's name, so renaming a member requires
        // renaming the state, too.
        m_animator.Restart(type.ToString(), () =>
        {
            action?.Invoke();
            IsAnimePlaying = false;
        });
    }
}
