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
        int levelSprite = percent switch { < 6 => 0, < 31 => 1, < 61 => 2, < 101 => FullSprite, _ => 0 };
        m_spriteBattery.Name = s_batterySprites[isCharging ? FullSprite : levelSprite];
        setTime(AppUser.Date.Hour, AppUser.Date.Minute);
    }
}
