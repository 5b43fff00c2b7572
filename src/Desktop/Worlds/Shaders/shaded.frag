in vec3 shade;
in vec3 sunny;
// Position in the shadow map, and height in halvings of the light.
in vec3 inSun;

uniform sampler2D shadowMap;

out vec4 colour;

void main()
{
    // The map holds 2 to the power of minus the height of the highest caster. So the light halves with each unit below it.
    float light = min(exp2(inSun.z) * texture(shadowMap, inSun.xy).r, 1.0);
    colour = vec4(shade + sunny * light, 1.0);
}
