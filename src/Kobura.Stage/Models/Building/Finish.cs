namespace Kobura.Stage.Models;

/// <summary>How a surface of a building takes light. Its colours are its own; the finish decides the rest.</summary>
public enum Finish
{
    /// <summary>Wood, plaster, stone, leaves: nearly everything.</summary>
    Matte,

    /// <summary>Like matte, but throws no shadow: floors, ceilings and roofs, so that rooms stay bright by day.</summary>
    Airy,

    /// <summary>Grass that one walks on.</summary>
    Meadow,

    /// <summary>Stone slabs that one walks on.</summary>
    Paving,

    /// <summary>Wooden floors of rooms, as evenly bright as their walls.</summary>
    Boards,

    /// <summary>Floors of corridors and halls, as evenly bright as their walls.</summary>
    Linoleum,

    /// <summary>Sunlight that falls through a window onto a floor; gone at night.</summary>
    Sunlight,

    /// <summary>The moon's light through a window, on floors and walls. It shows only where the lights are off.</summary>
    Moonlight,

    /// <summary>The soft shade where things meet the floor, see <see cref="Footing"/>. Like small things it is drawn only for near viewers.</summary>
    Footing,

    /// <summary>Flowers, tufts and petals: drawn only for near viewers, and without a shadow.</summary>
    Small,

    /// <summary>Walls and ceilings of rooms: always bright, as if light came from everywhere.</summary>
    Inner,

    /// <summary>Lamps on ceilings: they shine until the last one has left and switched them off.</summary>
    Bulb,

    /// <summary>A window seen from outside; from inside one looks through it.</summary>
    Pane,

    /// <summary>A window of a room in which light burns at night.</summary>
    LitPane,

    /// <summary>Lamps and signs that shine at night.</summary>
    Glow,

    /// <summary>Clear glass of shop fronts, seen through from both sides.</summary>
    Glass,

    /// <summary>What the sky leaves on clear glass: white, as strong as the colour's opacity.</summary>
    Glint,

    Water,

    /// <summary>What takes the colour and the pattern that players choose, in things that have trimmings of other colours.</summary>
    Painted,
}
