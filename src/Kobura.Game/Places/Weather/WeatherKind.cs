namespace Kobura.Game.Places;

/// <summary>What comes from the sky.</summary>
public enum WeatherKind
{
    Clear,
    Rain,
    HeavyRain,
    Snow,
}
