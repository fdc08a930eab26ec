namespace Kobura.Game.Interface;

/// <summary>What comes from the sky.</summary>
public enum WeatherKind
{
    Clear,
    Rain,
    HeavyRain,
    Snow,
}
