/*
 * Builds the bike as one mesh in bike space, with each part tied to a bone. Make runs Build and
 * pairs its model with one matrix per bone that moves the bone's pivot to the origin. Build keeps
 * the wheels apart from the fixed parts until their occlusion is worked out.
 */
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

/// <summary>The whole bike as one mesh whose parts hang on the bones of <see cref="BikeBone"/>.</summary>
public sealed record BikeMesh() : MeshLevelsRecipe("bikes/bike")
{
    /// <summary>
    /// GetValues gives the bones in numeric order, so matrix i serves the parts that OnBone marked
    /// with i.
    /// </summary>
    protected override Mesh[] Make() =>
        DetailLevels.Of(Build(), [.. Enum.GetValues<BikeBone>().Select(bone => Matrix4x4.CreateTranslation(-BikeLayout.Pivot(bone)))]);

    static Model Build()
    {
        var fixedParts = Model.Of(
            Model.Of(Bodywork.Create(), Chassis.Frame(), Chassis.Shock(), Motor.Create()).OnBone((int)BikeBone.Body),
            Chassis.SwingArm().OnBone((int)BikeBone.SwingArm),
            FrontEnd.Steering().OnBone((int)BikeBone.Steering),
            FrontEnd.ForkLegs().OnBone((int)BikeBone.ForkLegs));
        var rear = Wheel.Create(0.20f).Moved(BikeLayout.RearAxle).OnBone((int)BikeBone.RearWheel).WithOcclusion();
        var front = Wheel.Create(0.145f).Moved(BikeLayout.FrontAxle).OnBone((int)BikeBone.FrontWheel).WithOcclusion();
        return Model.Of(fixedParts.WithOcclusion(0.5f, rear, front), rear, front);
    }
}
