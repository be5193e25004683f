namespace Vantora.World.Effects.Skills;

/// <summary>Tells which special skills are danced by skeletons. They need no pictures around the caster.</summary>
internal interface ISkeletons
{
    bool HasSkill(int templateId);
}

/// <summary>Nothing has a skeleton.</summary>
internal sealed class NoSkeletons : ISkeletons
{
    public bool HasSkill(int templateId) => false;
}
