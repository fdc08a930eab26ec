/*
 * Names the kinds of weather; Weather holds the look and sound of each.
 */
namespace Kobura.Game.Places;

public enum WeatherKind
{
    Clear,
    Rain,
    HeavyRain,
    Snow,
}
