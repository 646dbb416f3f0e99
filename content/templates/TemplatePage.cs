using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates;

/// <summary>What the makers of one template share.</summary>
sealed class TemplatePage(SceneObject root, TemplateAssets assets)
{
    public SceneObject Root => root;
    public TemplateAssets Assets => assets;
    public List<string> Faults { get; } = [];

    /// <summary>Buttons and their sounds; they get their component when nobody has given them another.</summary>
    public Dictionary<SceneObject, CommonButton.Type> Buttons { get; } = [];

    public string PathOf(SceneObject thing) => Binder.PathBelow(root, thing);

    /// <summary>Gives panels their usual states, binds what is open, and notes what would fail in the game.</summary>
    public void Finish()
    {
        foreach (var (thing, type) in Buttons)
            if (thing.Get<CommonButtonBase>() == null) thing.Add<CommonButton>().m_type = type;
            else if (thing.Get<CommonButton>() is { m_type: CommonButton.Type.Positive } button) button.m_type = type;
        DrawOrder.Apply(Root);
        foreach (var component in Root.All<Component>())
            if (PlaysAttribute.IsOn(component) && !component.Object.All<Animator>().Exists(static animator => animator.States is { Clips.Length: > 1 }))
                component.Object.GetOrAdd<Animator>().States ??= Moves.Fade;

        foreach (var animator in Root.All<Animator>())
        {
            if (animator.States == null) continue;
            string where = PathOf(animator.Object);
            foreach (var track in animator.States.Idle(animator.Object).ToList())
            {
                var target = track.Target == "" ? animator.Object : animator.Object.Child(track.Target);
                if (target != null && track.Member == nameof(Opacity.Value)) target.Add<Opacity>();
                else Faults.Add($"{where}: the states {animator.States.Name} move {track.Target} {track.Member}, which isn't there");
            }
            foreach (var track in animator.States.Clips.SelectMany(static clip => clip.Tracks).Where(static track => track.Member == nameof(Sprite.Name)))
                if ((track.Target == "" ? animator.Object : animator.Object.Child(track.Target))?.Get<Sprite>() is { Atlas: { } atlas })
                    Faults.AddRange(track.Keys.Where(key => atlas.Find(key.Value.Text) == null)
                        .Select(key => $"{where}: the states {animator.States.Name} show a sprite \"{key.Value.Text}\", which the atlas of {track.Target} lacks"));
        }

        Faults.AddRange(Binder.Bind(Root).Select(unbound => $"{unbound} is not bound: name a child after it, or set it"));
        foreach (var component in Root.All<Component>())
            Faults.AddRange(PlaysAttribute.Missing(component).Select(missing => $"{PathOf(component.Object)}: {missing}"));
    }
}
