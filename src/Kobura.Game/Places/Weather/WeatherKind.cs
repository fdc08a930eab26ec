namespace Kobura.Game.Places;

/// <summary>The kinds of weather.</summary>
public enum WeatherKind
{
    Clear,
    Rain,
    HeavyRain,
    Snow,
}
