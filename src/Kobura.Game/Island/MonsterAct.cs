namespace Kobura.Game.Island;

/// <summary>What a monster does. The first three follow from how fast it goes; each of the others takes its time.</summary>
public enum MonsterAct
{
    Idle, Walk, Run, GetUp, Stunned, Attack1, Attack2, Attack3, Damage1, Damage2, Die,
}
