using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Chara;

public sealed class EventVoteChrMainPoster : EventVoteChrMainBase
{
    /// <summary>The part of the picture that the frame shows, and its distance from the top, by height.</summary>
    const float VisibleShare = 0.42f, TopShare = 0.06f;

    [Authored] Picture m_imgPoster = null!;
    [Authored] Sprite m_plate = null!;

    public override void Init()
    {
        LessonMainDataAsset.TintPlate(m_plate, CharaId, Tag);
        if (AppResourceManager.Load<Texture>(Path.PathPosterTexture, Tag) is not { } picture) return;
        float height = picture.Height * VisibleShare, width = height * m_imgPoster.Width / m_imgPoster.Height;
        m_imgPoster.Part = new(picture,
            new((picture.Width - width) / 2, picture.Height * (1 - TopShare) - height, width, height), new(0.5f));
    }
}
