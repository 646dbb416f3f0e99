namespace Quorel.Content.Movies;

/// <summary>A song at a tempo of its own, and the sections that a film takes from it.</summary>
/// <param name="Tempo">Quarter notes a minute.</param>
sealed record FilmMusic(string Song, float Tempo, string[] Sections)
{
    public const int BeatsInBar = 3;
    public float BeatSeconds => 60 / Tempo;
    public float BarSeconds => BeatsInBar * BeatSeconds;
}
