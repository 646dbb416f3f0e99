using Quorel.Features.Movie;

namespace Quorel.Content.Templates.Movie;

/// <summary>A dark screen, which the film fills as far as its shape allows.</summary>
public sealed class MovieTemplates : ITemplates
{
    public void Write(TemplateBook templates) => templates.Add(AppSceneMovie.ScreenPath, WriteScreen);

    static void WriteScreen(TemplateMaker t)
    {
        t.Add<MovieMain>();
        t.Sprite("Ground", "White", w: 4000, h: 4000, tint: Paint.Night).AddTouchArea(w: 4000, h: 4000);
        t.Group("MediaMoviePlayer").BringForward().Add<MediaPlayer>();
    }
}
