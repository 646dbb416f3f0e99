/*
 * Creates one picture row for each act and leaves the tap to StoryMain01ItemMain. OnAwake stores
 * the delegates that the rows get, so it has to come before SetList. SetList may be called again
 * and then adds rows only for acts that have none.
 */
using Quorel.Features.Story.Select.Bars;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>The acts of the main story.</summary>
public sealed class StoryCtrlMain01 : StoryPicturesPanel
{
    readonly Dictionary<string, StoryMain01ItemMain> m_mainScrollViewItemList = [];
    StorySelectMain.SetMain02Delegate m_setMain02 = null!;
    StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;

    public void OnAwake(StoryCtrlSortBtnMain01 storyCtrlSortBtnMain01, StorySelectMain.SetMain02Delegate setMain02,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_setMain02 = setMain02;
        m_inDialogSimple = inDialogSimple;
        storyCtrlSortBtnMain01.StorySoFarButton.SetDelegate(Screen.storyUtil.InCompany);
    }

    public void SetList()
    {
        foreach (int act in Screen.mStoryActIdList.Keys)
        {
            string name = $"Main{act}";
            // Skipping known acts also keeps m_shownIds free of duplicates, as it isn't cleared
            // here.
            if (m_mainScrollViewItemList.ContainsKey(name)) continue;
            var row = m_mainScrollViewItemList[name] = Create<StoryMain01ItemMain>("Story_Main01_Item", name);
            row.SetMainItem01(m_setMain02, act, m_inDialogSimple);
            m_shownIds.Add(act);
        }
        ArrangePictures();
        SetLayerChildren();
    }

    /// <summary>
    /// An act without episode records has nothing new.
    /// </summary>
    protected override bool HasNew(int id) => Screen.mMainStoryInfo.TryGetValue(id, out var episodes)
        && episodes.Exists(static one => one is { openFlag: true, readFlag: false });
}
