using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Cutscene;
using Quorel.Features.Duel;

namespace Quorel.Outside;

/// <summary>Plays a list of a duel's sequences, for developers. It begins when the component is added.</summary>
public sealed class EtudeReelManager : ReelListManager<EtudeReelManager>
{
    public ReelMessageInfoAsset? m_messageInfoFile;
    public ReelMessageDataAsset? m_messageDataFile;
    public SceneObject? m_linkBalloonObj;

    protected override void Begin()
    {
        AddMessageInfoData(m_messageInfoFile);
        AddMessageData(m_messageDataFile);
        if (m_linkBalloonObj != null) SetLinkBalloon(m_linkBalloonObj);
        Play(new EtudeReelCueSound(), new EtudeReelCueVoice());
    }
}
