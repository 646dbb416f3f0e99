/*
 * Each update reads charge and charging state from PluginManager and the time from AppUser.Date,
 * then sets the charging sign, the battery sprite and the clock to match.
 */
namespace Quorel.Ui.Chrome;

/// <summary>Shows the device's battery and the clock beside it.</summary>
public sealed class BatteryController : ControllerBase
{
    const int FullSprite = 3;
    static readonly string[] s_batterySprites = ["Battery01_0", "Battery01_1", "Battery01_2", "Battery01_3"];

    [Authored] Sprite m_spriteBatteryChg = null!, m_spriteBattery = null!;

    public override void OnUpdate()
    {
        bool isCharging = PluginManager.BatteryState() == (int)PluginManager.SmartPhoneBatteryState.Charging;
        int percent = PluginManager.BatteryPercent();
        m_spriteBatteryChg.Object.Active = isCharging;
        const int emptySprite = 0, lowSprite = 1, halfSprite = 2;
        int levelSprite = percent switch
        {
            < 6 => emptySprite,
            < 31 => lowSprite,
            < 61 => halfSprite,
            < 101 => FullSprite,
            _ => emptySprite,
        };
        // Charging shows the full sprite at any percentage. Otherwise 30 gives Battery01_1, 31
        // gives Battery01_2, and a value above 100 falls back to the empty sprite.
        m_spriteBattery.Name = s_batterySprites[isCharging ? FullSprite : levelSprite];
        setTime(AppUser.Date.Hour, AppUser.Date.Minute);
    }
}
