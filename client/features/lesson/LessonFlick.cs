namespace Quorel.Features.Lesson;

/// <summary>
/// The animation of a quick run: the notebook flicks through its pages, on which a small film moves, and the five cards
/// below hop in turn.
/// </summary>
public sealed class LessonFlick : Component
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
    /// Plays the film. It runs back and forth until <c>isReady</c>, and its last page stays until the object is
    /// switched off.
    /// </summary>
    public IEnumerator Play(SceneObject[] cast, Func<bool> isReady)
    {
        string film = LessonMain.ChooseFilm();
        float[] floorHeights = [.. cast.Select(static one => one.Position.Y)];
        int shownPage = 0;
        Object.Active = true;
        for (float time = 0; time < 1 || !isReady(); time += Time.Step / FilmDuration)
        {
            float progress = PlayBackAndForth(time);
            int page = Math.Clamp((int)(progress * LessonMain.FilmPageCount) + 1, 1, LessonMain.FilmPageCount);
            if (page != shownPage)
            {
                m_film.Name = $"Film_{film}_{page:00}";
                m_page.Play("Turn", startShare: 0);
                shownPage = page;
            }
            for (int i = 0; i < cast.Length; i++)
            {
                float hopProgress = Math.Clamp(progress * cast.Length - i, 0, 1);
                Lift(i, HopHeight * MathF.Sin(MathF.PI * hopProgress));
            }
            yield return null;
        }
        for (int i = 0; i < cast.Length; i++) Lift(i, height: 0);

        void Lift(int i, float height) => cast[i].Position = cast[i].Position with { Y = floorHeights[i] + height };
        // Every second run of the film goes from its end to its start.
        static float PlayBackAndForth(float time) => time % 2 < 1 ? time % 2 : 2 - time % 2;
    }
}
