/*
 * Dresses mannequins and checks which pieces end up on them when hats, suites, bodies and
 * forbidden slots compete. Most tests set the outfit's slots and read back through Worn what the
 * sockets hold. The constructor registers rider and piece templates after a reset, because
 * dressing looks pieces up among them. The last test works below that level and puts a hand-made
 * piece straight into a socket.
 */
using Dova.CharacterMeta;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Riding;
using static Dova.Riding.Mannequin;

namespace Dova.Game.Tests;

public sealed class DressingTests : IDisposable
{
    public DressingTests()
    {
        App.Reset();
        RiderTemplates.Register();
        PieceTemplates.Register();
    }

    public void Dispose() => App.Reset();

    [Fact]
    public void Every_piece_and_body_that_the_content_names_has_its_template()
    {
        var items = Directory.EnumerateFiles(Path.Combine(Assets.ContentPath, "configs/cars/wardrobe"))
            .Select(file => Item(Path.GetFileNameWithoutExtension(file))).OfType<WardrobeSingleItemConfig>().ToArray();
        // Ids with a leading underscore, such as _EmptyHead, mean an empty slot and have no
        // template to load. Hair styles without a path are passed over for the same reason.
        var named = items.Where(item => !item.Id.StartsWith('_')).Select(item => item.resourceReference)
            .Concat(items.OfType<CharacterBodyItemConfig>()
            .SelectMany(body => body.BodyHairConfig.Configs.Select(style => style.hair).Where(hair => hair.resourcePath != null)));
        Assert.All(named, template => Assert.NotNull(template.Load()));
        // Both ways of loading give one shared object, so a test that changes a config changes it
        // for the mannequin too.
        Assert.Same(Item("Top_Dino"), Assets.Load<TopItemConfig>("configs/cars/wardrobe/Top_Dino"));
    }

    [Theory]
    [InlineData("_EmptyHead", "Hair_Curls", "FaceDetail_Beard")]
    [InlineData("Head_Cap_Backward", "Hair_Crop", "FaceDetail_Beard")]
    [InlineData("Head_Helmet_Full", null, null)]
    public void Hair_and_beard_get_the_room_that_the_hat_leaves(string hat, string? hair, string? beard)
    {
        var rider = new Mannequin(Wearing("MaleBody", "Head_Champion", "FaceDetail_Beard"));
        // The hat is changed on a rider who is already dressed, so hair and beard must be chosen
        // anew and not only at the first dressing.
        rider.Outfit.Head.Value = Item(hat);
        Assert.Equal((hair, beard), (rider.Worn("Hair"), rider.Worn("FaceDetail")));
    }

    [Fact]
    public void A_suite_leaves_the_players_own_hat_and_switching_a_rider_on_again_dresses_nobody()
    {
        var rider = new Mannequin(Wearing("FemaleBody", "Suite_Champion", "Top_Champion", "Head_Beanie_Knit"));
        // The suite brings shoes that were not in the outfit, but the beanie stays.
        Assert.Equal(("Head_Beanie_Knit", "Shoes_Champion"), (rider.Worn("Head"), rider.Worn("Shoes")));

        var puts = 0;
        // Counting starts after the dressing, so any put seen here would come from switching the
        // holder off and on.
        rider.Holder.GetComponentsInChildren<CharacterItemSocket>().ForEach(socket => socket.Changed += () => puts++);
        rider.Holder.SetActive(false);
        rider.Holder.SetActive(true);
        Assert.Equal(0, puts);
    }

    [Fact]
    public void A_forbidden_piece_is_not_put_on_and_a_body_gets_the_piece_that_is_made_for_it()
    {
        var (mask, top) = ((WardrobeSingleItemConfig)Item("FaceMask_Tiger"), (WardrobeSingleItemConfig)Item("Top_Dino"));
        // Changes the shared config, so the rider built below sees the override. It names only the
        // male body, which is why the female one still wears the Dino top.
        top.BodySpecificResourceOverride =
            [new() { targetBody = (CharacterBodyItemConfig)Item("MaleBody"),
                resourceReference = { resourcePath = "Wardrobe/Top_Circuit" } }];
        var rider = new Mannequin(Wearing("FemaleBody", mask.Id, top.Id));
        Assert.Equal((mask.Id, top.Id), (rider.Worn("FaceMask"), rider.Worn("Top")));

        // The suite forbids the mask although the slot still holds it, so the mask must come off
        // without the slot being emptied.
        rider.Outfit.Suite.Value = new SuiteItemConfig { Items = [new() { ItemConfig = mask, EquipType = SuiteItemEquipType.Forbidden }] };
        rider.Outfit.Body.Value = Item("MaleBody");
        Assert.Equal((null, "Top_Circuit"), (rider.Worn("FaceMask"), rider.Worn("Top")));
    }

    /// <summary>
    /// The champion suite accepts its own top but no other, and leaves head and mask free. The
    /// circuit suite does not accept the tiger mask.
    /// </summary>
    [Theory]
    [InlineData("Suite_Champion", "Top_Champion", true)]
    [InlineData("Suite_Champion", "Top_Dino", false)]
    [InlineData("Suite_Champion", "Head_Dino", true)]
    [InlineData("Suite_Champion", "FaceMask_Tiger", true)]
    [InlineData("Suite_Circuit", "FaceMask_Tiger", false)]
    public void A_suite_stays_on_unless_it_requires_or_forbids_something_else_in_the_slot(string suite, string piece, bool stays) =>
        Assert.Equal(stays, SuiteEquipHelper.CheckSuiteEquip((SuiteItemConfig)Item(suite), (WardrobeSingleItemConfig)Item(piece)));

    [Fact]
    public void A_piece_is_bound_to_the_riders_bones_by_name_and_loses_its_own()
    {
        var warnings = new List<string>();
        Log.Written += entry => warnings.Add(entry.Text);
        var knee = new SceneObject("Knee", new SceneObject("Hip"));
        var socket = new SceneObject("Socket").AddComponent<WardrobeSocket>(made => made.rootBone = knee.Parent!.Transform);
        socket.Put(Templates.Build(() =>
        {
            // The piece brings its own skeleton with a Hip and a Knee, which the rig has too, and
            // a Fin, which it lacks.
            var hip = new SceneObject("Hip", new SceneObject("Skeleton", new SceneObject("Piece")));
            Transform[] bones = [new SceneObject("Knee", hip).Transform, new SceneObject("Fin", hip).Transform];
            return hip.Parent!.Parent!.AddComponent<SkinnedMeshRenderer>(cloth => (cloth.RootBone, cloth.Bones) = (hip.Transform, bones))
                .Owner;
        }), cover: false, WardrobeItemFit.Default);

        var worn = socket.Owner.GetComponentInChildren<SkinnedMeshRenderer>()!;
        // Knee is matched by name. Fin has no match and falls back to the socket's root bone, so
        // its vertices still follow the rider, and one warning is logged.
        Assert.Equal([knee.Transform, socket.rootBone], worn.Bones);
        Assert.Null(worn.Owner.Find("Skeleton"));
        Assert.Contains("Bone 'Fin' not found in character rig.", Assert.Single(warnings));
    }
}
