/*
 * Shows the character of a card and gives the voice button this object as the speaker of its
 * lines.
 */
namespace Quorel.Features.Event.Top;

/// <summary>Whoever is met on the stairs.</summary>
public sealed class EventTopPetitCtrlChr : EventTopCtrlChara
{
    [Authored] EventTopPetitButtonChrVoice m_btnVoice = null!;

    public void Init(EventTopPetitCharaData charaData)
    {
        Stand(charaData.cardId);
        m_btnVoice.Init(charaData.voiceDataList, this);
    }
}
