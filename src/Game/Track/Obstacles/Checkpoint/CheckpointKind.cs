namespace BobbleRally;

/// <summary>The finish, or a gate on the way to it.</summary>
internal sealed class CheckpointKind() : SectionKind(LevelSection.LevelSectionType.Checkpoint, "checkpoint")
{
    public override bool IsStill => true;

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, checkpoint =>
    {
        theme.AddGround(checkpoint, from: 0, length: 10);
        checkpoint.AddFloor(new(0, 0), new(10, 0));
        theme.AddModel(checkpoint, "checkpoint");
        Crowd.AddTo(checkpoint, middle: 5.3f);
    });
}
