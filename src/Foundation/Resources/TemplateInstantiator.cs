/*
 * Creation calls Instantiate, unless InstantiateOnCreation is off and a caller has to. Instantiate
 * looks for a twin that has already built, then either gives way or builds what its object lacks.
 * IsInstantiated ends later calls early and is what twins see of each other.
 */
namespace BobbleRally;

/// <summary>Builds a list of templates below its object, once. A second one of the same name at the same place gives way.</summary>
public sealed class TemplateInstantiator : EnumeratedBehaviour<TemplateInstantiator>
{
    public bool InstantiateOnCreation { get; set; } = true;
    public bool DestroyIfAlreadyExists { get; set; } = true;
    public bool DestroyObjectIfAlreadyExists { get; set; } = true;
    public bool KeepAcrossSceneLoads { get; set; } = true;
    public string[] Templates { get; set; } = [];

    public bool IsInstantiated { get; private set; }

    public void Instantiate()
    {
        if (IsInstantiated) return;
        if (HasTwin && (DestroyIfAlreadyExists || DestroyObjectIfAlreadyExists))
        {
            GiveWay();
            return;
        }
        // Set before the loop, so a template that can't be found isn't tried again by a later
        // call.
        IsInstantiated = true;
        foreach (string name in Templates)
            if (Owner.Child(name) == null) TemplateUtils.InstantiateTemplate(name, Owner);
        if (KeepAcrossSceneLoads) Owner.IsKept = true;
    }

    protected override void OnCreated()
    {
        if (InstantiateOnCreation) Instantiate();
    }

    private bool HasTwin => AllInstances().Any(other =>
        other.IsInstantiated && other != this && other.Owner.Name == Owner.Name && other.Owner.Parent == Owner.Parent);

    private void GiveWay()
    {
        // With both switches on, as they are by default, only this component goes and its object
        // stays.
        if (DestroyIfAlreadyExists) Destroy();
        else Owner.Destroy();
    }
}
