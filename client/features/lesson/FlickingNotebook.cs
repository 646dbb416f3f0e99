namespace Quorel.Features.Lesson;

/// <summary>
/// The animation of a quick run: the notebook flicks through its pages, on which a small film moves, and the five cards
/// below hop in turn.
/// </summary>
public sealed class FlickingNotebook : Component
{
    /// <summary>The seconds in which the film runs once.</summary>
    const float FilmDuration = 1.2f;

    /// <summary>How high a card hops, in units of the interface.</summary>
    const float HopHeight = 14;

    [Authored, Plays("Base", "Turn")] Animator m_page = null!;
    [Authored] Sprite m_film = null!;

    /// <summary>The visible page of the notebook.</summary>
    [Authored] public Sprite m_paper = null!;

    /// <summary>
    /// Plays the film. It runs back and forth until <c>isReady</c>, and its last picture stays until the object is
    /// switched off.
    /// </summary>
    public IEnumerator Play(SceneObject[] cast, Func<bool> isReady)
    {
        string filmName = LessonMain.ChooseFilm();
        float[] restingHeights = [.. cast.Select(static one => one.Position.Y)];
        int shownPicture = 0;
        Object.Active = true;
        for (float runCount = 0; runCount < 1 || !isReady(); runCount += Time.Step / FilmDuration)
        {
            float filmProgress = FilmProgressAt(runCount);
            int pictureIndex = (int)(filmProgress * LessonMain.FilmPictureCount);
            int picture = Math.Clamp(pictureIndex + 1, 1, LessonMain.FilmPictureCount);
            if (picture != shownPicture)
            {
                m_film.Name = $"Film_{filmName}_{picture:00}";
                m_page.Play("Turn", startProgress: 0);
                shownPicture = picture;
            }
            for (int i = 0; i < cast.Length; i++)
            {
                // The cards hop one after another while the film runs once.
                float hopProgress = Math.Clamp(filmProgress * cast.Length - i, 0, 1);
                LiftCard(i, HopHeight * MathF.Sin(MathF.PI * hopProgress));
            }
            yield return null;
        }
        for (int i = 0; i < cast.Length; i++) LiftCard(i, height: 0);

        void LiftCard(int i, float height) =>
            cast[i].Position = cast[i].Position with { Y = restingHeights[i] + height };

        // Every second run of the film goes from its end to its start.
        static float FilmProgressAt(float runCount) => runCount % 2 < 1 ? runCount % 2 : 2 - runCount % 2;
    }
}
