using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story;

// Saves and restores the things on the stage, by their names.
public sealed partial class StoryHistoryManager
{
    static Dictionary<string, HistoryObjectData> saveHistoryObject<T>(List<T> list) where T : Component
    {
        var saved = new Dictionary<string, HistoryObjectData>();
        foreach (var component in list)
        {
            var thing = component.Object;
            var data = new HistoryObjectData
            {
                _historySetActive = thing.Active, _historyLocalPosition = thing.Position,
                _historyLocalRotation = thing.RotationDegrees, _historyLocalScale = thing.Scale
            };
            switch (component)
            {
                case StoryObjMain { spriteRenderer: var sprite }: Save(sprite); break;
                case StoryBgMain { spriteRenderer: var sprite }: Save(sprite); break;
                case StoryChrMain figure:
                    data._historyFaceSprite = figure.spriteDecal.SpriteName;
                    data._historyDefaultZ = figure.default_z;
                    Save(figure.spriteRenderer);
                    break;
                case StoryIllustMain illustration:
                    data._historyColor = illustration.spriteRenderer.Tint.WithAlpha(1);
                    data._historyFilterColor = illustration.spriteRendererFilter.Tint.WithAlpha(1);
                    break;
                case StoryEffectMain effect:
                    data._historySetActive &= effect.EffectAnimeType
                        is StoryEffectMain.EffectAnimeTypeEnum.In or StoryEffectMain.EffectAnimeTypeEnum.On;
                    data._historyAnimeNameHAsh = effect.Animator.State;
                    data._historyNormalizedTime = effect.Animator.Progress;
                    data._historyAnimePlaying = effect.IsAnimePlaying;
                    data._historyFilter = effect.IsFilter;
                    break;
            }
            if (StoryTweenManager.Get(thing) is { isPlaying: true, afterTransform: var finalTransform })
            {
                data._historyLocalPosition = finalTransform.Position;
                data._historyLocalRotation = finalTransform.Rotation;
                data._historyLocalScale = finalTransform.Scale;
            }
            saved[thing.Name] = data;

            void Save(Widget sprite)
            {
                data._historyColor = sprite.Tint;
                if (StoryFadePlayer.Get(sprite.Object) is not { isPlaying: true } fade) return;
                bool isFadeIn = fade.fadeType == StoryFadePlayer.FadeType.FadeIn;
                data._historyColor = sprite.Tint.WithAlpha(isFadeIn ? 1 : 0);
                data._historySetActive = isFadeIn;
            }
        }
        return saved;
    }

    static void restoreHistoryObject<T>(List<T> list, Dictionary<string, HistoryObjectData> saved) where T : Component
    {
        foreach (var component in list)
        {
            var thing = component.Object;
            if (component is not StoryEffectMain) thing.Active = false;
            if (!saved.TryGetValue(thing.Name, out var data) || !data._historySetActive)
            {
                Hide(component);
                continue;
            }
            thing.Active = true;
            switch (component)
            {
                case StoryObjMain { spriteRenderer: var sprite }: sprite.Tint = data._historyColor; break;
                case StoryBgMain background:
                    background.SetTextrue();
                    background.spriteRenderer.Tint = data._historyColor;
                    break;
                case StoryChrMain figure:
                    figure.SetTexture();
                    figure.spriteRenderer.Tint = data._historyColor;
                    figure.spriteDecal.SpriteName = data._historyFaceSprite;
                    figure.default_z = data._historyDefaultZ;
                    break;
                case StoryIllustMain illustration:
                    illustration.spriteRenderer.Tint = data._historyColor;
                    illustration.spriteRendererFilter.Tint = data._historyFilterColor;
                    break;
                case StoryEffectMain effect:
                    effect.On(null);
                    effect.IsAnimePlaying = data._historyAnimePlaying;
                    effect.SetFilter(data._historyFilter);
                    break;
            }
            thing.Position = data._historyLocalPosition;
            thing.RotationDegrees = data._historyLocalRotation;
            thing.Scale = data._historyLocalScale;
        }
    }

    static void Hide(Component component)
    {
        switch (component)
        {
            case StoryBgMain background: background.Release(); break;
            case StoryChrMain figure: figure.Release(); break;
            case StoryEffectMain effect:
                effect.Off(null);
                effect.IsAnimePlaying = false;
                break;
        }
    }
}
