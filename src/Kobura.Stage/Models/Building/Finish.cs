namespace Kobura.Stage.Models;

/// <summary>How a surface of a building reflects light. The colours are set separately.</summary>
public enum Finish
{
    /// <summary>Wood, plaster, stone, leaves: nearly everything.</summary>
    Matte,

    /// <summary>Like matte, but without a shadow: floors, ceilings and roofs, so that rooms stay bright by day.</summary>
    Airy,

    /// <summary>Grass to walk on.</summary>
    Meadow,

    /// <summary>Stone slabs to walk on.</summary>
    Paving,

    /// <summary>Wooden floors of rooms, as evenly bright as their walls.</summary>
    Boards,

    /// <summary>Floors of corridors and halls, as evenly bright as their walls.</summary>
    Linoleum,

    /// <summary>Light that falls through a window onto a floor: the sun's by day, and the moon's in dark rooms.</summary>
    Sunlight,

    /// <summary>The moon's light through a window, on floors and walls. It shows only where the lights are off.</summary>
    Moonlight,

    /// <summary>The soft shade where things touch the floor, see <see cref="Footing"/>. It is drawn only for near viewers.</summary>
    Footing,

    /// <summary>Flowers, tufts and petals: drawn only for near viewers, and without a shadow.</summary>
    Small,

    /// <summary>Walls and ceilings of rooms. They are evenly bright unless the rooms are dark.</summary>
    Inner,

    /// <summary>Lamps on ceilings. They are dim while the rooms are dark.</summary>
    Bulb,

    /// <summary>A window seen from outside. From inside it is transparent.</summary>
    Pane,

    /// <summary>A window of a room in which light burns at night.</summary>
    LitPane,

    /// <summary>Lamps and signs that shine by themselves.</summary>
    Glow,

    /// <summary>Clear glass, transparent from both sides.</summary>
    Glass,

    /// <summary>Reflections of the sky on clear glass: white, as strong as the colour's opacity.</summary>
    Glint,

    Water,

    /// <summary>Surfaces that take the colour and pattern of the player's choice. Other surfaces of the thing keep their colours.</summary>
    Painted,
}
