namespace Quorel.Features.Lesson;

/// <summary>
/// The animation of a quick run: the notebook flicks through its pages, on which a small film moves, and the five cards
/// below hop in turn.
/// </summary>
public sealed class LessonFlick : Component
{
    const float Length = 1.2f, Hop = 14;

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
        string film = LessonMain.AnyFilm();
        float[] floor = [.. cast.Select(static one => one.Place.Y)];
        int shown = 0;
        Object.Active = true;
        for (float at = 0; at < 1 || !isReady(); at += Time.Step / Length)
        {
            float way = at % 2 < 1 ? at % 2 : 2 - at % 2;
            int page = Math.Clamp((int)(way * LessonMain.FilmPages) + 1, 1, LessonMain.FilmPages);
            if (page != shown)
            {
                m_film.Name = $"Film_{film}_{page:00}";
                m_page.Play("Turn", 0);
                shown = page;
            }
            for (int i = 0; i < cast.Length; i++)
                Lift(i, Hop * MathF.Sin(MathF.PI * Math.Clamp(way * cast.Length - i, 0, 1)));
            yield return null;
        }
        for (int i = 0; i < cast.Length; i++) Lift(i, 0);

        void Lift(int i, float by) => cast[i].Place = cast[i].Place with { Y = floor[i] + by };
    }
}
