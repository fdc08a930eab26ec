namespace Kobura.Game.Npc;

/// <summary>Kinds of people and animals. The kind decides which urges they have.</summary>
[Flags]
public enum Nature
{
    None = 0,
    Student = 1,
    Teacher = 2,

    /// <summary>A shopkeeper.</summary>
    Keeper = 4,

    /// <summary>A person from the town with errands to run.</summary>
    Passer = 8,

    Animal = 16,
    Monster = 32,

    People = Student | Teacher | Keeper | Passer,
}
