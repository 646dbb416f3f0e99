/*
 * Turns the objects on the stage into saved states and back, for the snapshots of the history.
 * saveHistoryObject makes a dictionary from one list of objects, with moves and sprite fades taken
 * as already finished; restoreHistoryObject later applies it to the objects then in that list, and
 * passes those that were not visible to Hide. Names are the only link between the two, so an
 * object must keep its name between saving and restoring.
 */
using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story;

// Saves and restores the things on the stage, by their names.
public sealed partial class StoryHistoryManager
{
    /// <summary>
    /// If two objects in the list share a name, the later one overwrites the state of the earlier.
    /// </summary>
    static Dictionary<string, HistoryObjectData> saveHistoryObject<T>(List<T> stageObjects) where T : Component
    {
        var saved = new Dictionary<string, HistoryObjectData>();
        foreach (var component in stageObjects)
        {
            var stageObject = component.Object;
            var savedObject = new HistoryObjectData
            {
                _historySetActive = stageObject.Active, _historyLocalPosition = stageObject.Position,
                _historyLocalRotation = stageObject.RotationDegrees, _historyLocalScale = stageObject.Scale
            };
            // The transform and the active flag are saved alike for all kinds; here each kind adds
            // what it alone has.
            switch (component)
            {
                case StoryObjMain { spriteRenderer: var sprite }: Save(sprite); break;
                case StoryBgMain { spriteRenderer: var sprite }: Save(sprite); break;
                case StoryChrMain figure:
                    savedObject._historyFaceSprite = figure.spriteDecal.SpriteName;
                    // Kept apart from the position, since a figure's present depth may differ from
                    // the one it has while others speak.
                    savedObject._historyDefaultZ = figure.ZWhileGreyedOut;
                    Save(figure.spriteRenderer);
                    break;
                case StoryIllustMain illustration:
                    // Both tints are saved opaque, whatever their alpha is at this moment.
                    savedObject._historyColor = illustration.spriteRenderer.Tint.WithAlpha(1);
                    savedObject._historyFilterColor = illustration.spriteRendererFilter.Tint.WithAlpha(1);
                    break;
                case StoryEffectMain effect:
                    // An effect counts as shown only while it comes in or is on. One that is going
                    // out is saved as hidden, even if its object is still active.
                    savedObject._historySetActive &= effect.EffectAnimeType
                        is StoryEffectMain.EffectAnimeTypeEnum.In or StoryEffectMain.EffectAnimeTypeEnum.On;
                    savedObject._historyAnimeNameHAsh = effect.Animator.State;
                    savedObject._historyNormalizedTime = effect.Animator.Progress;
                    savedObject._historyAnimePlaying = effect.IsAnimePlaying;
                    savedObject._historyFilter = effect.IsFilter;
                    break;
            }
            // A running tween is saved at its goal: an object on its way from x = 0 to x = 100
            // that has reached 40 is saved at 100, so a step back shows it at rest there.
            if (StoryTweenManager.Get(stageObject) is { isPlaying: true, afterTransform: var finalTransform })
            {
                savedObject._historyLocalPosition = finalTransform.Position;
                savedObject._historyLocalRotation = finalTransform.Rotation;
                savedObject._historyLocalScale = finalTransform.Scale;
            }
            saved[stageObject.Name] = savedObject;

            void Save(Widget sprite)
            {
                savedObject._historyColor = sprite.Tint;
                // Get adds a fade player to a sprite that has none; such a new player isn't
                // playing, so the tint is saved as it stands.
                if (StoryFadePlayer.Get(sprite.Object) is not { isPlaying: true } fade) return;
                bool isFadeIn = fade.fadeType == StoryFadePlayer.FadeType.FadeIn;
                // An object that is fading is saved as it will be at the end of the fade.
                savedObject._historyColor = sprite.Tint.WithAlpha(isFadeIn ? 1 : 0);
                // An object that fades out counts as hidden already: at alpha 0.3 it is saved with
                // alpha 0 and inactive.
                savedObject._historySetActive = isFadeIn;
            }
        }
        return saved;
    }

    /// <summary>
    /// Goes through the objects in the list, not through the saved states, so it creates nothing: a
    /// saved name without an object is passed over.
    /// </summary>
    static void restoreHistoryObject<T>(List<T> stageObjects,
        Dictionary<string, HistoryObjectData> saved) where T : Component
    {
        foreach (var component in stageObjects)
        {
            var stageObject = component.Object;
            // Effects are left alone here, because Hide ends them through their own Off.
            if (component is not StoryEffectMain) stageObject.Active = false;
            // An object is hidden if it came to the stage after the page was saved, or if it was
            // hidden on that page.
            if (!saved.TryGetValue(stageObject.Name, out var savedObject) || !savedObject._historySetActive)
            {
                Hide(component);
                continue;
            }
            stageObject.Active = true;
            switch (component)
            {
                case StoryObjMain { spriteRenderer: var sprite }: sprite.Tint = savedObject._historyColor; break;
                case StoryBgMain background:
                    // Hide releases backgrounds and figures, so their texture has to be set again
                    // before they are shown.
                    background.SetTextrue();
                    background.spriteRenderer.Tint = savedObject._historyColor;
                    break;
                case StoryChrMain figure:
                    figure.SetTexture();
                    figure.spriteRenderer.Tint = savedObject._historyColor;
                    figure.spriteDecal.SpriteName = savedObject._historyFaceSprite;
                    figure.ZWhileGreyedOut = savedObject._historyDefaultZ;
                    break;
                case StoryIllustMain illustration:
                    illustration.spriteRenderer.Tint = savedObject._historyColor;
                    illustration.spriteRendererFilter.Tint = savedObject._historyFilterColor;
                    break;
                case StoryEffectMain effect:
                    // The effect is switched on first, and then gets the saved playing state and
                    // filter.
                    effect.On(action: null);
                    effect.IsAnimePlaying = savedObject._historyAnimePlaying;
                    effect.SetFilter(savedObject._historyFilter);
                    break;
            }
            stageObject.Position = savedObject._historyLocalPosition;
            stageObject.RotationDegrees = savedObject._historyLocalRotation;
            stageObject.Scale = savedObject._historyLocalScale;
        }
    }

    /// <summary>
    /// Plain objects and illustrations need nothing more, since the caller has already made them
    /// inactive.
    /// </summary>
    static void Hide(Component component)
    {
        switch (component)
        {
            case StoryBgMain background: background.Release(); break;
            case StoryChrMain figure: figure.Release(); break;
            case StoryEffectMain effect:
                effect.Off(action: null);
                effect.IsAnimePlaying = false;
                break;
        }
    }
}
