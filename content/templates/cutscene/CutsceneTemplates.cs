/*
 * Registers the templates for the words of a cut-scene, from balloons, narration and song words to
 * the labels of titles, signs and roles, and also the object that directs its timeline. Write
 * pairs each path with a function that builds the objects below it. Balloons and labels pass
 * through two local functions that carry their colours and letters along, so WriteBalloon and
 * WriteSign each serve several paths. A label's name does more than end its path, because
 * WriteSign also chooses the animation, the plate and extra parts by it.
 */
using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Timelines;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Services;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Cutscene;

/// <summary>The balloons, narrations, labels and song words of stages.</summary>
public sealed class CutsceneTemplates : ITemplates
{
    const string Folder = "Prefab/UI/ShowMain/ShowMain_";

    /// <summary>The title on the curtain, which is written at 30 letters a second.</summary>
    static readonly StateSet s_titleStates = new("PlayTitle", "In",
    [
        Clip("In", 1.5f, SetTo("label", "ShownLetters", At(0, 0), At(1.5f, 45))),
        Clip("Out", 0.3f, Fade(Self, At(0, Shown), At(0.3f, Hidden))),
    ]);

    public void Write(TemplateBook templates)
    {
        // The balloons have the same shape and differ only in paper and letters. Shout and Angry
        // share their letters too, so only the paper tells them apart.
        AddBalloon("Balloon", Colour.White, Letters.Body);
        AddBalloon("Balloon_Inner", Paint.LampPale, Letters.Body.WithColour(Paint.InkSoft));
        AddBalloon("Balloon_Shout", Colour.White, Letters.Name);
        AddBalloon("Balloon_Angry", Colour.Parse("FFD9CF"), Letters.Name);
        var titleLetters = Letters.Title.Outlined(Paint.CurtainDeep, width: 8) with { Size = 52 };
        // The paper is fully transparent, so that only the outlined letters show. The clip In
        // counts up the letters of the child "label", so that name must match the one in
        // WriteSign. The 18 letters here are complete after 0.6 seconds.
        AddLabel("Title", Colour.White.WithAlpha(0), titleLetters, "The Wrong Umbrella", w: 900, h: 72);
        AddLabel("Sign", Colour.White, Letters.BodyBold.WithColour(Paint.Curtain), "TEA", w: 240, h: 34);
        AddLabel("Pinned", Colour.White, Letters.BodyBold.WithColour(Paint.Curtain),
            "FOR MIDNIGHT", w: 240, h: 34, y: 86);
        AddLabel("Role", Paint.Curtain, Letters.NoteBold.WithColour(Paint.PaperWhite),
            "the Captain", w: 300, h: 30, y: -18);

        templates.Add(Folder + "Narration", WriteNarration);

        // The path comes from the service instead of Folder, so that both keep using the same one.
        templates.Add(SongWordsService.TemplatePath, WriteSongWords);

        templates.Add("Prefab/3D/Common/Director", t => t.Add<TimelineDirector>().Add<DirectorHelper>());

        // Adds a balloon. The foot of its tail stands at the origin.
        void AddBalloon(string name, Colour paperColour, Letters letters) =>
            templates.Add(Folder + name, t => WriteBalloon(t, paperColour, letters));

        // Adds a label, which lies in front of the figure or thing to which it belongs.
        void AddLabel(string name, Colour paperColour, Letters letters, string text, float w, float h, float y = 0) =>
            templates.Add(Folder + name, t => WriteSign(t, name, paperColour, letters, text, w, h, y));
    }

    static void WriteNarration(TemplateMaker t)
    {
        t.Add<NarrationScript>();
        t.GrowUpright(1.5f, x: 0, y: 120)
            .Label("NarrationLabelFxText", "",
                Letters.Body.WithColour(Paint.PaperWhite).Outlined(Paint.Night, width: 5), 0, 226, w: 900, h: 40)
            .UprightSize(w: 720, h: 70)
            .Add<LetterByLetter>(static letters => letters.MovesItself = false); // the cut-scene shows them one by one
    }

    static void WriteSongWords(TemplateMaker t)
    {
        t.Add<SongWordsScript>();
        var line = t.GrowUpright(1.5f, x: 0, y: -100).Group("ctrlWordsAnimator", 0, -296)
            .Animate(Moves.CreateInOut("SongWords", enterDuration: 0.2f, leaveDuration: 0.2f, y: -16));
        line.Sprite("ctrlWordsBaseUISprite", "Plate_Night", 0, 0, w: 600, h: 40);
        line.Label("ctrlWordsUILabel", "All tickets are returns", Letters.Body.WithColour(Paint.LampPale), 0, 1);
    }

    /// <summary>
    /// The foot of the tail is the origin, and everything is measured upwards from there. The body
    /// starts at 20 and is 60 high, so its middle is at 50, where the words stand.
    /// </summary>
    static void WriteBalloon(TemplateMaker t, Colour paperColour, Letters letters)
    {
        t.Add<BalloonScript>();
        var balloon = t.Group("ctrlPosObj").Group("ctrlBalloonObj")
            .Animate(Moves.CreateInOut("Balloon", enterDuration: 0.14f, leaveDuration: 0.1f, scale: -0.6f));
        var body = balloon.Group("ctrlBalloonBaseObj", 0, 20);
        // With the pivot at the bottom, a change of height moves only the upper edge, and the body
        // stays joined to its tail.
        body.Sprite("ctrlBalloonBaseUISprite", "Balloon", 0, 0, w: 160, h: 60, paperColour)
            .Set<Sprite>(static sprite => sprite.Pivot = Pivot.Bottom);
        balloon.Group("Tail", 0, 20).Sprite("Picture", "Balloon_TailB", 0, -10, tint: paperColour);
        balloon.Group("ctrlBalloonLabelObj", 0, 50).Label("Words", "Aye.", letters);
    }

    /// <summary>
    /// Renaming a label in Write also changes what is built here, as an unknown name falls through
    /// to the last animation and the paper plate.
    /// </summary>
    static void WriteSign(TemplateMaker t, string name, Colour paperColour, Letters letters, string text, float w,
        float h, float y)
    {
        bool isNameOfRole = name == "Role";
        t.Add<ShowLabelScript>(script => script.StaysInWindow = isNameOfRole);
        var sign = t.Group("All").Animate(name switch
        {
            "Title" => s_titleStates,
            "Sign" => Moves.CreateInOut("Sign", enterDuration: 0.15f, leaveDuration: 0.15f, y: 340),
            _ => Moves.CreateInOut(name, enterDuration: 0.12f, leaveDuration: 0.1f, scale: -0.3f),
        });
        // Each cord is 640 long with its middle at 320, so it runs from the middle of the plate
        // upwards. It belongs to the animated group and therefore travels with the sign. The plate
        // is added afterwards.
        if (name == "Sign")
            foreach (int side in (int[])[-1, 1])
                sign.Sprite("String", "White", side * 18, 320, w: 2, h: 640, Paint.PaperWhite); // a cord
        sign.Sprite("widget", name is "Sign" or "Pinned" ? "Hd_Plate" : "Plate_Paper", 0, y, w, h, paperColour);
        sign.Label("label", text, letters, 0, y);
        sign.BringForward(300);
        // The name of a role hangs nearer to the viewer, to be readable also when the actor stands behind something.
        if (!isNameOfRole) return;
        // This must follow the creation of the plate and the letters, since it moves only the
        // children that exist by now. Adding to the position keeps their height of −18.
        foreach (var part in sign.Object.Children) part.Position += new Vector3(0, 0, -1);
        foreach (string part in (string[])["widget", "label"]) sign.FindChild(part).UprightScale(1.35f);
    }
}
