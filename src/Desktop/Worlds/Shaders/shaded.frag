in vec3 shade;
in vec3 sunny;
in vec3 inSun;

uniform sampler2D shadowMap;

out vec4 colour;

void main()
{
    float light = min(exp2(inSun.z) * texture(shadowMap, inSun.xy).r, 1.0);
    colour = vec4(shade + sunny * light, 1.0);
}
