using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Quorel.Ui.Widgets;
using TesselLib;

namespace Quorel.Content.Templates;

/// <summary>What the makers of one template share.</summary>
sealed class TemplatePage(SceneObject root, TemplateAssets assets)
{
    public SceneObject Root => root;
    public TemplateAssets Assets => assets;
    public List<string> Faults { get; } = [];

    /// <summary>All buttons and their sounds. Those without a component get a <see cref="CommonButton"/>.</summary>
    public Dictionary<SceneObject, CommonButton.Type> Buttons { get; } = [];

    /// <summary>All tickets with paper, words, and how much of the width the perforated ends take.</summary>
    public List<(SceneObject Ticket, Sprite Paper, Label Words, float Ends)> Tickets { get; } = [];

    public string PathOf(SceneObject thing) => Binder.PathBelow(root, thing);

    /// <summary>
    /// Completes the template: gives panels without states the usual ones, binds [Authored] members that are still
    /// empty, and notes what would fail in the game.
    /// </summary>
    public void Finish()
    {
        foreach (var (buttonObject, buttonType) in Buttons)
            if (buttonObject.Get<CommonButtonBase>() == null) buttonObject.Add<CommonButton>().m_type = buttonType;
            else if (buttonObject.Get<CommonButton>() is { m_type: CommonButton.Type.Positive } button)
                button.m_type = buttonType;
        // The button bar of a dialog sets the width of its tickets itself.
        foreach (var (ticket, paper, label, perforatedEndsWidth) in Tickets)
            if (ticket.Get<CommonDialogButton>() == null) KeepWordsIn(ticket, paper, label, perforatedEndsWidth);
        DrawOrder.Apply(Root);
        foreach (var component in Root.FindAll<Component>())
        {
            if (!PlaysAttribute.IsOnTypeOrMember(component)) continue;
            bool hasStates = component.Object.FindAll<Animator>()
                .Exists(static animator => animator.States is { Clips.Length: > 1 });
            if (!hasStates) component.Object.GetOrAdd<Animator>().States ??= Moves.Fade;
        }

        foreach (var animator in Root.FindAll<Animator>())
        {
            if (animator.States == null) continue;
            string animatorPath = PathOf(animator.Object);
            foreach (var track in animator.States.FindTracksWithoutEffect(animator.Object).ToList())
            {
                var target = track.Target == "" ? animator.Object : animator.Object.FindChild(track.Target);
                if (target != null && track.Member == nameof(Opacity.Value)) target.Add<Opacity>();
                else
                    Faults.Add($"{animatorPath}: the states {animator.States.Name} move {track.Target} {track.Member}, "
                        + "which isn't there");
            }
            foreach (var track in animator.States.Clips.SelectMany(static clip => clip.Tracks)
                .Where(static track => track.Member == nameof(Sprite.Name)))
            {
                var target = track.Target == "" ? animator.Object : animator.Object.FindChild(track.Target);
                if (target?.Get<Sprite>() is { Atlas: { } atlas })
                    Faults.AddRange(track.Keys.Where(key => atlas.Find(key.Value.Text) == null)
                        .Select(key => $"{animatorPath}: the states {animator.States.Name} show a sprite "
                            + $"\"{key.Value.Text}\", which the atlas of {track.Target} lacks"));
            }
        }

        foreach (var anchor in Root.FindAll<UIAnchor>())
            if (anchor.Object.FindFirst<Widget>() != null
                && FindSlidingParent(anchor.Object.Parent) is { } slidingParent)
                Faults.Add($"{PathOf(anchor.Object)} keeps to an edge, but {PathOf(slidingParent)} around it slides "
                    + "in: put it outside");

        Faults.AddRange(Binder.Bind(Root)
            .Select(unbound => $"{unbound} is not bound: name a child after it, or set it"));
        foreach (var component in Root.FindAll<Component>())
            Faults.AddRange(PlaysAttribute.FindMissingStates(component)
                .Select(missing => $"{PathOf(component.Object)}: {missing}"));
    }

    /// <summary>
    /// Returns the nearest object, from this one up, that slides in and would so misplace an anchor in it, or null.
    /// </summary>
    static SceneObject? FindSlidingParent(SceneObject? thing)
    {
        while (thing != null && !SlidesIn(thing)) thing = thing.Parent;
        return thing;

        static bool SlidesIn(SceneObject thing) =>
            thing.Get<Animator>()?.States?.Clips
                .Any(static clip => clip.Name == "In" && clip.Tracks.Any(MovesObjectItself)) == true;

        static bool MovesObjectItself(ClipTrack track) => track is { Target: "", Member: nameof(SceneObject.Position) };
    }

    /// <summary>Widens a ticket to its fixed words. What code writes there later is shrunk where it must be.</summary>
    void KeepWordsIn(SceneObject ticket, Sprite paper, Label label, float perforatedEndsWidth)
    {
        if (label.Fit != TextFit.FollowText) return;
        string sampleText = label.Text;
        if (label.Object.Get<FixedStringTagForUILabel>() is { } textTag)
            label.Text = assets.Texts.Find($"{textTag.Category}", textTag.EnumString) ?? sampleText;
        // In upright windows some labels are larger, and the ticket must have room for them there, too.
        float scale = Math.Max(1, label.Object.Get<UprightPart>()?.UprightScale ?? 1);
        var wordsArea = new Area(label.Object.Position.X + label.Area.X * scale, 0, label.Area.Width * scale, 0);
        float width = paper.Width;
        // A ticket widens at both sides of its middle, so words that aren't in the middle need twice their longer side.
        float neededWidth = 2 * Math.Max(-wordsArea.X, wordsArea.Right) + perforatedEndsWidth;
        float widening = MathF.Ceiling(Math.Max(0, neededWidth - width));
        float halfWidth = (width + widening - perforatedEndsWidth) / 2;
        foreach (var part in ticket.FindAll<Sprite>()) if (part.Width == width) part.Width += widening;
        if (ticket.Get<TouchArea>() is { } touch) touch.Extent += new Vector3(widening, 0, 0);
        float middleToNearerEnd = halfWidth - Math.Abs(wordsArea.Centre.X);
        float availableWidth = label.Align switch
        {
            TextAlign.Left => halfWidth - wordsArea.X,
            TextAlign.Right => halfWidth + wordsArea.Right,
            _ => 2 * middleToNearerEnd,
        };
        label.MostWidth = availableWidth / scale;
        label.Text = sampleText;
    }
}
