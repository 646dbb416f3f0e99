using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Chara;

public sealed class EventVoteChrMainPoster : EventVoteChrMainBase
{
    /// <summary>The part of the picture's height that the frame shows.</summary>
    const float VisibleShare = 0.42f;

    /// <summary>The part of the picture's height that is cut off above the frame.</summary>
    const float HiddenShareAbove = 0.06f;

    [Authored] Picture m_imgPoster = null!;
    [Authored] Sprite m_plate = null!;

    public override void Init()
    {
        LessonMainDataAsset.TintPlate(m_plate, CharaId, Tag);
        if (AppResourceManager.Load<Texture>(Path.PathPosterTexture, Tag) is not { } picture) return;
        float visibleHeight = picture.Height * VisibleShare;
        float visibleWidth = visibleHeight * m_imgPoster.Width / m_imgPoster.Height;
        float leftEdge = (picture.Width - visibleWidth) / 2;
        float lowerEdge = picture.Height * (1 - HiddenShareAbove) - visibleHeight;
        m_imgPoster.Part = new(picture, new(leftEdge, lowerEdge, visibleWidth, visibleHeight), new(0.5f));
    }
}
