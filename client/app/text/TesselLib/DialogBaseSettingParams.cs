/*
 * Carries the filter colour to any dialog; boxes cast it to DialogBoxSettingParams, so another
 * class throws.
 */
namespace TesselLib;

public class DialogBaseSettingParams
{
    public enFilterColor FilterColor;
}
